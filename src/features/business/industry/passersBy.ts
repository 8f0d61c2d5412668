import type { Node } from '#engine/Node';
import { tween } from '#engine/Tween';
import { IndustryRefMgr } from '#features/business/building/IndustryRefs';
import { MathUtil } from '#framework/util/MathUtil';
import { ActorDirection, EActorState } from '#kit/map/actor/Actor';
import { PERSON_SCALE } from './ActorIndustry';
import { getRole } from './behaviour';

const LANE_MS = 15_000;
const LANES = [
  ['pos_top1', 'pos_top2'],
  ['pos_buttom1', 'pos_buttom2'],
  ['pos_left1', 'pos_left2'],
] as const;

/** Keeps one passer-by walking on each lane of the street outside the shop. */
export function startPassersBy(street: Node): void {
  for (const lane of LANES) pass(street, lane, 0);
}

function pass(street: Node, lane: (typeof LANES)[number], from: number): void {
  const event = IndustryRefMgr.it.getRandomEventRef();
  const [start, goal] = [lane[from], lane[1 - from]].map((name) => street.getChildByName(name!));
  if (!event || !start || !goal) return;
  const direction = goal.x > start.x ? ActorDirection.Right : ActorDirection.Left;
  const actor = getRole(event.refId);
  if (!actor) return;
  actor.changeState(EActorState.Walk);
  actor.changeDirection(direction);
  street.addChild(actor.scale(PERSON_SCALE)).pos(start.x, start.y);
  tween(actor, { x: goal.x, y: goal.y }, LANE_MS, {
    done: () => {
      actor.destroy();
      pass(street, lane, MathUtil.randomInt(0, 1));
    },
  });
}
