// Renders SVGs for the parent process, one at a time. Some drawings crash the renderer together with its process, so it
// runs in a process of its own. Plain JavaScript starts faster than TypeScript.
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
