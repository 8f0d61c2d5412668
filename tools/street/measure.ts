import '#tests/headless';
import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import { stage } from '#engine/Stage';
import { MainLittlePeopleAnimation } from '#features/town/mainHall/MainLittlePeopleAnimation';
import { eBUILDING_INDUSTRY_STATE } from '#framework/enums/buildings';
import { CmdCode } from '#protocol/codes';
import { enter } from '#tests/driver/enter';
import { startClient } from '#tests/driver/game';
import { driver } from '#tests/driver/headless';
import { startWorld } from '#world/world';

const FRAME_MS = 1000 / 60;
const WARM_UP = 600;
const FRAMES = 6000;
const SHOPS = [1, 2, 3, 4, 5, 6, 7, 8];

/** CPU time that the game needs for an animation frame in the street. */
export interface FrameCost {
  readonly people: number;
  /** CPU time per frame in milliseconds, without drawing. */
  readonly ms: number;
  readonly limit: number;
}

/** Measures the CPU time per animation frame in the street with all shops open. Runs the game without a screen. */
export async function measure(): Promise<FrameCost> {
  console.info = () => {};
  // Ignore refused requests: closing the server refuses those that are still pending.
  process.on('unhandledRejection', (error: Error) => {
    if (error.name !== 'NetRefusal') throw error;
  });
  const world = await startWorld({ port: 0 });
  try {
    await startClient(world);
    await enter(driver);
    await driver.until(() => driver.views().join() === 'MainCityView');
    driver.answer(CmdCode.IndustryInfoBc, {
      industry: SHOPS.map((refId) => ({
        baseInfo: { refId, level: 20 },
        workerNum: 20,
        state: eBUILDING_INDUSTRY_STATE.isUnlock,
      })),
    });
    await driver.settle();
    for (let i = 0; i < WARM_UP; i++) clock.step(FRAME_MS);
    const before = process.cpuUsage();
    for (let i = 0; i < FRAMES; i++) clock.step(FRAME_MS);
    const { user, system } = process.cpuUsage(before);
    return { people: countPeople(stage), ms: (user + system) / 1000 / FRAMES, limit: FRAME_MS / 4 };
  } finally {
    await world.close();
  }
}

const countPeople = (node: Node): number =>
  node.children.reduce((sum, child) => sum + countPeople(child), node instanceof MainLittlePeopleAnimation ? 1 : 0);
