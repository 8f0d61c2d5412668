// Draws one SVG after the other for the process that started it. The renderer ends its whole process over some
// drawings: then it is only this one. Plain JavaScript, so that it starts fast.
import { renderAsync } from '@resvg/resvg-js';

process.on('message', async ({ svg, options, form }) => {
  try {
    const picture = await renderAsync(svg, options);
    const { width, height } = picture;
    process.send({ width, height, data: form === 'png' ? picture.asPng() : picture.pixels });
  } catch (error) {
    process.send({ failure: String(error) });
  }
});
process.on('disconnect', () => process.exit());
