import { BrowserDriver } from '../tests/driver/browser';
import { enter } from '../tests/driver/enter';
import { startWorld } from '../world/world';
import { clientFiles } from './lib/client';
import { standIns } from './lib/standIns';
import { UserError } from './lib/UserError';
import { drawFigures } from './skeleton/pages/drawFigures';

/** Opens a view, or a scene that has none yet, and saves a picture of it. */
export async function run([view, file = `.cache/${view}.png`]: readonly string[]): Promise<void> {
  if (!view) throw new UserError('npm run shot -- <View> [file.png]');
  if (view === 'figure') return drawFigures(file);
  const world = await startWorld({ port: 0, resources: await clientFiles({ plugins: [standIns] }) });
  try {
    const game = await BrowserDriver.start(world.url);
    try {
      await enter(game);
      await game.open(view).catch((error) => game.errors.push(error.message));
      await game.picture(file);
      for (const error of game.errors) console.error(error);
      if (game.errors.length > 0) process.exitCode = 1;
      console.log(file);
    } finally {
      await game.close();
    }
  } finally {
    await world.close();
  }
}
