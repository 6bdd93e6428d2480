import { readFileSync } from 'node:fs';
import { Hono } from 'hono';
import { MEDICINES, hasPicture } from './backend/medicines.ts';

const { icons } = JSON.parse(
  readFileSync(new URL('../node_modules/@iconify-json/material-symbols/icons.json', import.meta.url), 'utf8'),
) as { icons: Record<string, { body: string }> };

/** Background and symbol; the same pairs as the app's tokens. */
const TONES = {
  blue: ['#e6edfc', '#1d4fc4'],
  green: ['#cdeee2', '#0d3d30'],
  warm: ['#ffeec9', '#6a4600'],
} as const;
export type Tone = keyof typeof TONES;

/** Where a picture is; `symbol` is the name of a Material Symbol. */
export const pictureUrl = (requestUrl: string, symbol: string, tone: Tone) =>
  `${new URL(requestUrl).origin}/pictures/${tone}/${symbol}.svg`;

/** Draws a picture for whatever needs one: a large symbol over soft hills. */
export const pictures = () =>
  new Hono()
    .get('/medicaments/:productNumber', (context) => {
      const wanted = Number(context.req.param('productNumber'));
      const medicine = MEDICINES.find(({ number }) => number === wanted);
      if (!medicine || !hasPicture(medicine)) return context.notFound();
      return context.redirect(pictureUrl(context.req.url, medicine.form.picture, 'blue'));
    })
    .get('/:tone/:file', (context) => {
      const tone = TONES[context.req.param('tone') as Tone];
      const symbol = icons[context.req.param('file').replace(/\.svg$/, '')];
      if (!tone || !symbol) return context.notFound();
      const [ground, ink] = tone;
      return context.body(
        `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 640 400">
        <rect width="640" height="400" fill="${ground}"/>
        <circle cx="520" cy="80" r="150" fill="#fff" opacity=".5"/>
        <path d="M0 300q160-90 330-20t310-40v160H0z" fill="#fff" opacity=".6"/>
        <svg x="252" y="112" width="136" height="136" viewBox="0 0 24 24" color="${ink}">${symbol.body}</svg>
      </svg>`,
        200,
        { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=3600' },
      );
    });
