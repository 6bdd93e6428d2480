/** Pixels of the longer side: enough to read the small print of a page. */
const MAX_SIDE = 3000;
/** The size of a JPEG is hard to tell before: aims below the limit. */
const CAUTION = 0.9;

/** Any picture that the browser can show, by its address, as the data address of a JPEG. */
export async function toJpeg(address: string): Promise<string> {
  return draw(await load(address)).toDataURL('image/jpeg', 0.8);
}

/** The same picture as a JPEG of no more than the given bytes, with as many pixels as fit. */
export async function toSmallJpeg(picture: Blob, maxBytes: number): Promise<Blob> {
  const address = URL.createObjectURL(picture);
  try {
    const image = await load(address);
    let scale = 1;
    let jpeg = await encode(draw(image));
    while (jpeg.size > maxBytes) {
      scale *= Math.sqrt((CAUTION * maxBytes) / jpeg.size);
      jpeg = await encode(draw(image, scale));
    }
    return jpeg;
  } finally {
    URL.revokeObjectURL(address);
  }
}

async function load(address: string): Promise<HTMLImageElement> {
  const picture = new Image();
  picture.src = address;
  await picture.decode();
  return picture;
}

function draw(picture: HTMLImageElement, part = 1): HTMLCanvasElement {
  const { naturalWidth: width, naturalHeight: height } = picture;
  const scale = part * Math.min(1, MAX_SIDE / Math.max(width, height));
  const canvas = document.createElement('canvas');
  canvas.width = Math.round(width * scale);
  canvas.height = Math.round(height * scale);
  const context = canvas.getContext('2d');
  if (!context) throw new Error('No canvas to draw on');
  // What is transparent would become black.
  context.fillStyle = 'white';
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.drawImage(picture, 0, 0, canvas.width, canvas.height);
  return canvas;
}

const encode = (canvas: HTMLCanvasElement): Promise<Blob> =>
  new Promise((resolve, reject) =>
    canvas.toBlob(
      (jpeg) => (jpeg ? resolve(jpeg) : reject(new Error('The picture cannot be drawn'))),
      'image/jpeg',
      0.7,
    ),
  );
