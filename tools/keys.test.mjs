/** What the production build takes as its keys. */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { readKeys } from './keys.mjs';

const settings = "key('maps') key('hotline-support') key('booking-widget-page') appHost: 'app.vylo.example'";
const complete = {
  VYLO_NAMESPACE: 'live',
  VYLO_KEY_MAPS: 'a1',
  VYLO_KEY_HOTLINE_SUPPORT: '+41440000000',
  VYLO_KEY_BOOKING_WIDGET_PAGE: 'https://widget.vylo.example/page',
  VYLO_KEY_BOOKING_WIDGET_HOST: 'https://partner.example',
};

test('complete keys are taken', () => {
  const { keys, problems } = readKeys(settings, complete);
  assert.deepEqual(problems, []);
  assert.equal(keys['hotline-support'], '+41440000000');
});

for (const [variable, value] of [
  ['VYLO_NAMESPACE', ''],
  ['VYLO_KEY_MAPS', undefined],
  ['VYLO_KEY_HOTLINE_SUPPORT', '044 000 00 00'],
  ['VYLO_KEY_BOOKING_WIDGET_HOST', 'partner.example'],
  ['VYLO_KEY_BOOKING_WIDGET_PAGE', 'https://app.vylo.example/widget'],
  ['VYLO_KEY_BOOKING_WIDGET_PAGE', 'https://localhost/widget'],
]) {
  test(`${variable} is not taken as ${value}`, () => {
    const { problems } = readKeys(settings, { ...complete, [variable]: value });
    assert.equal(problems.length, 1);
    assert.match(problems[0], new RegExp(variable));
  });
}
