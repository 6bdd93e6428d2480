import { readFileSync } from 'node:fs';
import { Hono } from 'hono';
import { html, raw } from 'hono/html';
import type { Language } from '../src/app/core/texts/language.ts';

type Markup = ReturnType<typeof html>;

/** The frame of every page that the world shows: in the app's colours and letters. */
export const page = (language: Language, title: string, body: Markup) =>
  html`<!doctype html>
    <html lang="${language}">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width, initial-scale=1" />
        <title>${title}</title>
        <link rel="stylesheet" href="/looks/page.css" />
      </head>
      <body>
        <main>
          <img src="/looks/logo.svg" alt="Vylo" width="48" height="48" />
          <h1>${title}</h1>
          ${body}
        </main>
      </body>
    </html>`;

/** A value for a script on the page; no text can end the script early. */
export const scriptValue = (value: unknown) => raw(JSON.stringify(value).replaceAll('<', '\\u003c'));

const read = (path: string) => readFileSync(new URL(`../${path}`, import.meta.url));

/** What the pages load: the app's own tokens, logo and font. */
export const looks = () =>
  new Hono()
    .get('/page.css', (context) => {
      const css = Buffer.concat([read('src/styles/tokens.scss'), read('local/page.css')]);
      return context.body(css.toString(), 200, { 'content-type': 'text/css' });
    })
    .get('/logo.svg', (context) =>
      context.body(read('src/assets/img/logo-mark.svg').toString(), 200, { 'content-type': 'image/svg+xml' }),
    )
    .get('/inter.woff2', (context) =>
      context.body(
        new Uint8Array(read('node_modules/@fontsource-variable/inter/files/inter-latin-wght-normal.woff2')),
        200,
        { 'content-type': 'font/woff2' },
      ),
    );
