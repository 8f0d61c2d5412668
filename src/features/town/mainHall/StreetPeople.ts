import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import { Script } from '#engine/Script';
import { pickRandom } from '#framework/util/pickRandom';
import type { MainHallViewUI } from '#ui/mainHall/MainHallView';
import type { MainLittlePeopleAnimation } from './MainLittlePeopleAnimation';
import { MainLittlePeopleAnimationMgr } from './MainLittlePeopleAnimationMgr';

const MIN_PEOPLE = 16;
const MAX_PEOPLE = 30;
const SKINS = 15;
const PACE = 3;
/** Every n-th person shows speech bubbles. More speakers would crowd the street with bubbles. */
const PEOPLE_PER_SPEAKER = 6;
/** Every n-th person walks on a bridge, the others on a quay. */
const PEOPLE_PER_CROSSER = 6;
const MAX_CHAT_GAP = 130;
const MIN_CHAT_GAP = 56;
const SENTENCE_MS = 2600;
/** Chance that two people start a chat, rolled every `SENTENCE_MS` while no others are chatting. */
const CHAT_CHANCE = 0.4;

/** People who stroll along both quays and over the bridges, and stop to chat in pairs. */
export class StreetPeople extends Script {
  private readonly people: MainLittlePeopleAnimation[] = [];
  private chatting: readonly MainLittlePeopleAnimation[] = [];
  private nextSpeaker = 0;

  private isStreetVisible = true;

  private get ui(): MainHallViewUI {
    return this.owner as MainHallViewUI;
  }

  override onAwake(): void {
    clock.loop(SENTENCE_MS, this, this.advanceChat);
  }
  override onDestroy(): void {
    clock.clearAll(this);
  }

  /** Whether the street is visible. While the street is hidden, people don't chat, and a running chat ends. */
  set isOut(out: boolean) {
    this.isStreetVisible = out;
    for (const person of this.chatting) person.fallSilent();
    this.chatting = [];
    this.nextSpeaker = 0;
  }

  /** Adds people to the street: the more shops are open, the busier it is. */
  fill(openShops: number): void {
    const wanted = Math.min(MAX_PEOPLE, MIN_PEOPLE + openShops * 2);
    while (this.people.length < wanted) this.people.push(this.add(this.people.length));
    for (const quay of this.quays) quay.sortChildren((a, b) => a.y - b.y);
  }

  private get quays(): readonly Node[] {
    return [this.ui.boxUpperStreet, this.ui.boxLowerStreet];
  }

  private add(index: number): MainLittlePeopleAnimation {
    const { boxBridge1, boxBridge2, boxBridge3, boxWordAnimation } = this.ui;
    const bridges = [boxBridge2, boxBridge3, boxBridge1];
    const crosses = index % PEOPLE_PER_CROSSER === PEOPLE_PER_CROSSER - 1;
    const parent = crosses ? bridges[Math.floor(index / PEOPLE_PER_CROSSER) % bridges.length]! : this.quays[index % 2]!;
    // Multiples of the golden ratio spread any number of people evenly.
    const spread = (index * 0.618) % 1;
    const place = { x: spread * parent.width, y: ((index * 0.37) % 1) * parent.height };
    const skin = `zc_${`${((index * 4) % SKINS) + 1}`.padStart(2, '0')}`;
    const person = MainLittlePeopleAnimationMgr.ins().addAnimationToParent(skin, parent, place, {
      cycle: crosses ? 'vertical' : 'horizontal',
      scale: crosses ? 0.8 : 0.92,
      pace: PACE,
    });
    if (index % PEOPLE_PER_SPEAKER === 0) person.addTalkParent(boxWordAnimation);
    return person;
  }

  private advanceChat(): void {
    if (!this.isStreetVisible) return;
    if (this.chatting.length === 0 && Math.random() < CHAT_CHANCE) this.chatting = this.startChat();
    for (const person of this.chatting) person.fallSilent();
    const speaker = this.chatting[this.nextSpeaker++];
    if (speaker) speaker.speak();
    else this.endChat();
  }

  /**
   * Turns two people who are near each other on the same quay face to face, and returns them. Returns an empty list if
   * there is no such pair.
   */
  private startChat(): readonly MainLittlePeopleAnimation[] {
    const pairs = this.quays.flatMap((quay) => {
      const here = this.people.filter(({ parent }) => parent === quay).sort((a, b) => a.x - b.x);
      return here.slice(1).flatMap((other, i) => {
        const one = here[i]!;
        const gap = other.x - one.x;
        return gap > MIN_CHAT_GAP && gap < MAX_CHAT_GAP ? [[one, other] as const] : [];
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

  private endChat(): void {
    for (const person of this.chatting) person.start();
    this.chatting = [];
    this.nextSpeaker = 0;
  }
}
