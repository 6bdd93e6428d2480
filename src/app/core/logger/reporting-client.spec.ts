import { close } from '@sentry/angular';
import { environment } from '@vylo/core/settings/environment';
import { connect } from './reporting-client';

it('reports say nothing of what somebody taps, reads and is called', async () => {
  const sent: string[] = [];
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (_address, options) => {
    sent.push(String(options?.body));
    return new Response();
  });
  vi.spyOn(environment, 'sentryDsn', 'get').mockReturnValue('https://key@reports.example/1');
  const client = await connect();
  const address = location.pathname;

  document.body.innerHTML = '<button aria-label="Kniebeschwerden">Kniebeschwerden</button>';
  document.querySelector('button')?.click();
  history.pushState({}, '', '/chronic-guide/diabetes?from=home');
  client.addBreadcrumb({ message: 'Logged in as a@b.ch' });
  client.captureException(new Error('MUST_USE_MAIN_IDENTITY:email:anna.muster+1@post.example.ch'));
  await vi.waitFor(() => expect(sent.join()).toContain('MUST_USE_MAIN_IDENTITY'));

  history.replaceState({}, '', address);
  document.body.innerHTML = '';
  await close();
  vi.restoreAllMocks();

  expect(sent.join()).toContain('/chronic-guide');
  expect(sent.join()).not.toMatch(/Knie|diabetes|muster|a@b/);
});
