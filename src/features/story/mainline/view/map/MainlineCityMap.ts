import { getConstantRefNumbers } from '#data/ref/constants';
import { clock } from '#engine/Clock';
import { ease } from '#engine/ease';
import type { Node } from '#engine/Node';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { clearTweens, tween } from '#engine/Tween';
import { Image } from '#engine/ui/Image';
import { Second } from '#framework/constants';
import { MainlineEventType } from '#framework/enums/mainline';
import { Language } from '#framework/Language';
import { load } from '#framework/util/load';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { BigResPathUtils } from '#kit/assets/BigResPathUtils';
import { ResLoading } from '#kit/loading/ResLoading';
import { MapEffHelper } from '#kit/map/MapEffHelper';
import { UIHelper } from '#kit/UIHelper';
import { MainlineCityMapUI } from '#ui/mainline/map/MainlineCityMap';
import { crossingPosition, findPath, pointNearCrossing, stepNpcDirection } from '../../CityRoads';
import { cityMapBackgrounds } from '../../city';
import { MainlineProxy } from '../../MainlineProxy';
import { type StageNpc, StagePathRefMgr, StageRefMgr } from '../../MainlineRefs';
import { MainlineBossItem } from '../item/MainlineBossItem';
import { MainlineTalkItem } from '../item/MainlineTalkItem';

const HEROINE = 'effect/arena/q_yeqingmei.sk';
const skMeScale = 0.5;
const moveNearNpcDistance = 80;
const DEPTH_FRAMES = 5;
const PLAIN_SPEED = 500;
/** Factor that converts the speeds in the constant `mainlineWalkSpeed` to pixels per second. */
const PACE = 0.9;
const MARK = 64;
const GROW_MS = 100;
const TALK_MS = 400;
const ABOVE = { talk: 110, boss: 100 };

/** City map of a story level, in which the player's figure walks from one character to the next. */
export class MainlineCityMap extends MainlineCityMapUI {
  /** Number of the city crossing at which each step ends. Index 0 is the start of the level. */
  private stepIndex: readonly number[] = [];
  private skMe: Skeleton | null = null;
  private readonly skNpc = new Map<number, Skeleton>();
  private readonly marks: Node[] = [];
  private isMoving = false;
  private checkDeepCounter = 0;
  /** Stored by `setFlyTargetPosition`, but never read: `flyItemToCounter` finds the target of found items. */
  flyTarget = { x: 0, y: 0 };

  /** Shows the current level, with the player's figure at the current step. */
  init(): void {
    this.showGround();
    this.frameLoop(1, this.followPlayer);
    this.clearCharacters();
    const stage = MainlineProxy.re.getCurrentChapterRef();
    const way = StagePathRefMgr.it.getStagePathRefById(stage?.pathId ?? 0);
    this.stepIndex = way?.path ?? [];
    this.skMe = this.addCharacter(this.boxMe, HEROINE, skMeScale);
    this.update();
    for (const step of way?.npcGroup ?? []) this.loadNpc(step);
    this.markSteps();
    this.followPlayer();
  }

  setFlyTargetPosition(x: number, y: number): void {
    this.flyTarget = { x, y };
  }

  private showGround(): void {
    const numberOf = ({ name }: Node): number => Number(name.split('_')[1]);
    void this.waitForGround();
    for (const tile of [...this.mapLeft.children, ...this.mapRight.children]) {
      if (!(tile instanceof Image)) continue;
      tile.skin = BigResPathUtils.getMainlineMapBg(numberOf(tile));
      MapEffHelper.drawEffect(tile, tile.skin);
    }
    for (const house of this.boxModel.children) {
      if (house instanceof Image) house.skin = BigResPathUtils.getMainlineBuilding(numberOf(house));
    }
  }

  /** Shows the loading screen until the ground pictures have loaded, so that no character walks over an empty map. */
  private async waitForGround(): Promise<void> {
    ResLoading.it.show();
    await load(cityMapBackgrounds());
    if (!this.destroyed) ResLoading.it.hide();
  }

  private addCharacter(place: Node, url: string, scale: number): Skeleton {
    const person = new Skeleton();
    person.scale(scale);
    place.addChild(person);
    return person.load(url, null, false).play('idle', true);
  }

  private get step(): number {
    return MainlineProxy.re.getCurrentLevelStep();
  }
  private nodeOf = (step: number): number => this.stepIndex[step] ?? this.stepIndex.at(-1) ?? 1;

  /** Places the player's figure at the current step, beside the character there. */
  update(): void {
    const { step, boxMe, skMe } = this;
    if (this.destroyed || this.isMoving) return;
    const node = this.nodeOf(step);
    const [x, y] =
      step > 0 ? pointNearCrossing(node, this.nodeOf(step - 1), moveNearNpcDistance) : crossingPosition(node);
    boxMe.pos(x, y);
    const faces = step > 0 ? (x < crossingPosition(node)[0] ? 1 : -1) : (stepNpcDirection[node - 1] ?? 1);
    if (skMe) skMe.scaleX = faces * skMeScale;
  }

  private loadNpc(step: number): void {
    const row = MainlineProxy.re.getMapNpcConfig(step);
    if (!row || (row.npcMiss !== 0 && step <= this.step)) return;
    const node = this.nodeOf(step);
    const [x, y] = crossingPosition(node);
    const npc = this.addCharacter(this.boxModel, row.npcURL, row.scale);
    npc.pos(x, y);
    npc.scaleX = row.scale * (stepNpcDirection[node - 1] ?? 1);
    this.skNpc.set(step, npc);
    const enemy = StageRefMgr.it.getStepRefById(MainlineProxy.re.getCurrentRefId(), step)?.enemy;
    if (!enemy) return;
    const mark = new MainlineBossItem();
    mark.setBoss(Language.t5);
    mark.pos(x, y - ABOVE.boss);
    this.marks.push(this.spContainer.addChild(mark));
  }

  /** Marks the steps ahead that have no character: a chest icon for boxes, a speech bubble for other events. */
  private markSteps(): void {
    const level = MainlineProxy.re.getCurrentRefId();
    for (let step = this.step + 1; step < this.stepIndex.length; step++) {
      const row = StageRefMgr.it.getStepRefById(level, step);
      if (!row || this.skNpc.has(step)) continue;
      const mark = new Image();
      const [x, y] = crossingPosition(this.nodeOf(step));
      mark.skin = row.lastEventType === MainlineEventType.BOX ? 'ui/kit/icon/chest.png' : 'ui/kit/icon/speech.png';
      mark.size(MARK, MARK).pos(x - MARK / 2, y - MARK);
      this.marks.push(this.spContainer.addChild(mark));
    }
  }

  private clearCharacters(): void {
    this.isMoving = false;
    clearTweens(this.boxMe);
    for (const node of [...this.skNpc.values(), ...this.marks]) node.destroy();
    this.skMe?.destroy();
    this.skMe = null;
    this.skNpc.clear();
    this.marks.length = 0;
  }

  /** Walks to the next step and stops beside its character. */
  forward(done: () => void): void {
    const next = this.nodeOf(this.step + 1);
    const way = findPath(this.nodeOf(this.step), next);
    const before = way.at(-2) ?? next;
    const spots = way.slice(0, -1).map(crossingPosition);
    if (way.length > 0) spots.push(pointNearCrossing(next, before, moveNearNpcDistance));
    this.isMoving = true;
    this.skMe?.play('move', true);
    const speed = getConstantRefNumbers('mainlineWalkSpeed', '_')[UserLocalStore.getMainlineWalkSpeedIndex()];
    this.walk(spots, PACE * (speed || PLAIN_SPEED), () => {
      this.isMoving = false;
      this.skMe?.play('idle', true);
      done();
    });
  }

  private walk([to, ...rest]: ReturnType<typeof crossingPosition>[], speed: number, done: () => void): void {
    const { boxMe, skMe } = this;
    if (!to) {
      done();
      return;
    }
    const [x, y] = to;
    const faces = x > boxMe.x ? 1 : -1;
    if (skMe) skMe.scaleX = faces * skMeScale;
    const npc = this.skNpc.get(this.step + 1);
    if (npc) npc.scaleX = -faces * Math.abs(npc.scaleX);
    const ms = (Math.hypot(x - boxMe.x, y - boxMe.y) / speed) * Second;
    tween(boxMe, { x, y }, ms, { done: () => this.walk(rest, speed, done) });
  }

  /**
   * Called every frame. Scrolls the map so that the player's figure stays in the middle of the screen, except near the
   * map's edges. Every few frames, also sorts characters and buildings by depth.
   */
  private followPlayer(): void {
    const { spContainer, boxMe, boxModel } = this;
    const hold = (at: number, room: number, size: number): number => Math.min(0, Math.max(room - size, room / 2 - at));
    spContainer.pos(hold(boxMe.x, this.width, spContainer.width), hold(boxMe.y, this.height, spContainer.height));
    this.checkDeepCounter = (this.checkDeepCounter + 1) % DEPTH_FRAMES;
    if (this.checkDeepCounter === 0) boxModel.sortChildren((a, b) => a.y - b.y);
  }

  private get talkSpeed(): number {
    return UserLocalStore.getMainlineWalkSpeedIndex() + 1;
  }

  beforeEvent(done: () => void): void {
    const row = MainlineProxy.re.getMapNpcConfig(this.step);
    if (!row) {
      done();
      return;
    }
    if (row.startWord) UIHelper.showTips(row.startWord);
    this.wait(row.startWordTime, () =>
      this.talk(row.npcTalk, row.npcTalkTime, this.skNpc.get(this.step), () =>
        this.talk(row.meTalk, row.meTalkTime, this.boxMe, done),
      ),
    );
  }

  afterEvent(done: () => void): void {
    const row = MainlineProxy.re.getMapNpcConfig(this.step);
    const npc = this.skNpc.get(this.step);
    if (!row) done();
    else if (row.npcAction && npc) {
      this.action(row.meAction, this.skMe, () => {});
      this.action(row.npcAction, npc, () => this.say(row, done));
    } else if (row.meAction) this.action(row.meAction, this.skMe, () => this.say(row, done));
    else done();
  }

  private say({ endWord, endWordTime }: StageNpc, done: () => void): void {
    this.wait(endWordTime, () => {
      if (endWord) UIHelper.showTips(endWord);
      done();
    });
  }

  private wait(ms: number, done: () => void): void {
    if (ms > 0) clock.once(ms, this, done, undefined, false);
    else done();
  }

  private talk(text: string, ms: number, speaker: Node | null | undefined, done: () => void): void {
    if (!speaker || !text) {
      done();
      return;
    }
    const bubble = new MainlineTalkItem();
    const { talkSpeed: quickness } = this;
    bubble.setWord(text);
    bubble.pos(speaker.x, speaker.y - ABOVE.talk);
    bubble.scale(0);
    this.spContainer.addChild(bubble);
    const size = (to: number) => ({ scaleX: to, scaleY: to });
    tween(bubble, size(1), GROW_MS / quickness, { ease: ease.quadOut });
    tween(bubble, size(0), GROW_MS / quickness, {
      ease: ease.quadIn,
      delay: (TALK_MS + ms) / quickness,
      done: () => {
        bubble.destroy();
        done();
      },
    });
  }

  /** Plays an animation of a character once, then the character's idle animation again. */
  private action(name: string, who: Skeleton | null, done: () => void): void {
    if (!who || !name) {
      done();
      return;
    }
    who.rate = this.talkSpeed;
    who.once('stopped', this, () => {
      who.rate = 1;
      who.play('idle', true);
      done();
    });
    who.play(name);
  }

  dispose(): void {
    ResLoading.it.hide();
    this.clearTimer(this.followPlayer);
    this.clearCharacters();
  }
}
