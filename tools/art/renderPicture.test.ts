import { expect, it } from 'vitest';
import { draw } from '#assets/art/catalogue';
import { rasterize } from './renderPicture';

it('renders the next drawing after one has crashed the renderer', async () => {
  const svg = (body: string): string => `<svg xmlns="http://www.w3.org/2000/svg" width="20" height="10">${body}</svg>`;
  const outside = '<g opacity=".5" transform="translate(500 0)"><path d="M0 0h9v9z"/><path d="M4 0h9v9z"/></g>';
  const [lost, drawn] = await Promise.allSettled([rasterize(svg(outside)), rasterize(svg('<path d="M0 0h9v9z"/>'))]);
  expect(lost.status).toBe('rejected');
  expect(drawn).toMatchObject({ status: 'fulfilled', value: { width: 20, height: 10 } });
});

it.each(['ui/kit/avatar', 'ui/kit/card', 'ui/kit/bust', 'ui/kit/figure', 'bg/rank', 'bg/poster'])(
  'renders every partner picture in %s without a crash',
  async (folder) => {
    await Promise.all(Array.from({ length: 16 }, (_, i) => rasterize(draw(`${folder}/${101 + i}.png`))));
  },
  30_000,
);
