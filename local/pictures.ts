import { readFileSync } from 'node:fs';
import { type Context, Hono } from 'hono';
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

/** The whole picture, and its middle. */
const WIDE = '0 0 640 400';
const CLOSE = '200 80 240 240';

/** A large symbol over soft hills. */
function draw(context: Context, tone: string, symbol: string, frame: string) {
  const colors = TONES[tone as Tone];
  const drawing = icons[symbol];
  if (!colors || !drawing) return context.notFound();
  const [ground, ink] = colors;
  return context.body(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${frame}">
      <rect width="640" height="400" fill="${ground}"/>
      <circle cx="520" cy="80" r="150" fill="#fff" opacity=".5"/>
      <path d="M0 300q160-90 330-20t310-40v160H0z" fill="#fff" opacity=".6"/>
      <svg x="245" y="125" width="150" height="150" viewBox="0 0 24 24" color="${ink}">${drawing.body}</svg>
    </svg>`,
    200,
    { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=3600' },
  );
}

/** Draws a picture for whatever needs one. */
export const pictures = () =>
  new Hono()
    .get('/medicaments/:productNumber', (context) => {
      const wanted = Number(context.req.param('productNumber'));
      const medicine = MEDICINES.find(({ number }) => number === wanted);
      if (!medicine || !hasPicture(medicine)) return context.notFound();
      return draw(context, 'blue', medicine.form.picture, CLOSE);
    })
    .get('/:tone/:file', (context) => {
      const { tone, file } = context.req.param();
      return draw(context, tone, file.replace(/\.svg$/, ''), WIDE);
    });
