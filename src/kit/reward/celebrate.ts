import type { Node } from '#engine/Node';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { GlobalRes } from '../assets/GlobalRes';
import { MusicManager } from '../sound/MusicManager';

interface Popup {
  readonly boxEffect?: Node;
  readonly boxEffectFront: Node;
}

/** A popup opens with a sound and confetti; the light behind it stays. */
export function celebrate({ boxEffect, boxEffectFront }: Popup, sound = '5huodejiangli'): void {
  MusicManager.ins().playSound(sound);
  if (boxEffect?.numChildren === 0) boxEffect.addChild(new Skeleton()).load(GlobalRes.it.path('rewardAni'));
  boxEffectFront.addChild(new Skeleton()).load('effect/itemRewardNew/gxhd_3.sk', null, false).play();
}
