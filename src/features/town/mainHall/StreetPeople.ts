import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import { Script } from '#engine/Script';
import { pickRandom } from '#framework/util/pickRandom';
import type { MainHallViewUI } from '#ui/mainHall/MainHallView';
import type { MainLittlePeopleAnimation } from './MainLittlePeopleAnimation';
import { MainLittlePeopleAnimationMgr } from './MainLittlePeopleAnimationMgr';

const FEWEST = 16;
const MOST = 30;
const SKINS = 15;
const PACE = 3;
/** Every n-th person speaks now and then. With more, speech bubbles would crowd the street. */
const SPEAKERS = 6;
/** Every n-th person walks on a bridge instead of a quay. */
const CROSSERS = 6;
const NEAR = 130;
const ARM = 56;
const SENTENCE_MS = 2600;
/** Chance that two people start a chat, rolled every `SENTENCE_MS` while no others are chatting. */
const SOCIABLE = 0.4;

/** People who stroll along both quays and over the bridges, and stop to chat in pairs. */
export class StreetPeople extends Script {
  private readonly people: MainLittlePeopleAnimation[] = [];
  private chatting: readonly MainLittlePeopleAnimation[] = [];
  private said = 0;

  private out = true;

  private get ui(): MainHallViewUI {
    return this.owner as MainHallViewUI;
  }

  override onAwake(): void {
    clock.loop(SENTENCE_MS, this, this.goOn);
  }
  override onDestroy(): void {
    clock.clearAll(this);
  }

  /** Whether the street is visible. Hiding it ends the current chat. */
  set isOut(out: boolean) {
    this.out = out;
    for (const person of this.chatting) person.fallSilent();
    this.chatting = [];
    this.said = 0;
  }

  /** Adds people to the street: the more shops are open, the busier it is. */
  fill(openShops: number): void {
    const wanted = Math.min(MOST, FEWEST + openShops * 2);
    while (this.people.length < wanted) this.people.push(this.add(this.people.length));
    for (const quay of this.quays) quay.sortChildren((a, b) => a.y - b.y);
  }

  private get quays(): readonly Node[] {
    return [this.ui.boxUpperStreet, this.ui.boxLowerStreet];
  }

  private add(index: number): MainLittlePeopleAnimation {
    const { boxBridge1, boxBridge2, boxBridge3, boxWordAnimation } = this.ui;
    const bridges = [boxBridge2, boxBridge3, boxBridge1];
    const crosses = index % CROSSERS === CROSSERS - 1;
    const parent = crosses ? bridges[Math.floor(index / CROSSERS) % bridges.length]! : this.quays[index % 2]!;
    // Multiples of the golden ratio spread any number of people evenly.
    const spread = (index * 0.618) % 1;
    const place = { x: spread * parent.width, y: ((index * 0.37) % 1) * parent.height };
    const skin = `zc_${`${((index * 4) % SKINS) + 1}`.padStart(2, '0')}`;
    const person = MainLittlePeopleAnimationMgr.ins().addAnimationToParent(skin, parent, place, {
      cycle: crosses ? 'vertical' : 'horizontal',
      scale: crosses ? 0.8 : 0.92,
      pace: PACE,
    });
    if (index % SPEAKERS === 0) person.addTalkParent(boxWordAnimation);
    return person;
  }

  private goOn(): void {
    if (!this.out) return;
    if (this.chatting.length === 0 && Math.random() < SOCIABLE) this.chatting = this.meeting();
    for (const person of this.chatting) person.fallSilent();
    const speaker = this.chatting[this.said++];
    if (speaker) speaker.speak();
    else this.part();
  }

  /**
   * Turns two people who are near each other on the same quay face to face. Returns an empty list if there are none.
   */
  private meeting(): readonly MainLittlePeopleAnimation[] {
    const pairs = this.quays.flatMap((quay) => {
      const here = this.people.filter(({ parent }) => parent === quay).sort((a, b) => a.x - b.x);
      return here.slice(1).flatMap((other, i) => {
        const one = here[i]!;
        const gap = other.x - one.x;
        return gap > ARM && gap < NEAR ? [[one, other] as const] : [];
      });
    });
    const pair = pickRandom(pairs);
    if (!pair) return [];
    const [one, other] = pair;
    one.turnTo(other.x);
    other.turnTo(one.x);
    for (const person of pair) person.hearOn(this.ui.boxWordAnimation);
    return pair;
  }

  private part(): void {
    for (const person of this.chatting) person.start();
    this.chatting = [];
    this.said = 0;
  }
}
