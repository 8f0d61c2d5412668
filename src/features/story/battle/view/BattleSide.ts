import type { Node, XY } from '#engine/Node';
import { clearTweens, type Tween, tween } from '#engine/Tween';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import type { ProgressBar } from '#engine/ui/ProgressBar';
import { longToNumber } from '#framework/util/longToNumber';
import { PathUtil } from '#framework/util/PathUtil';
import type { BattleTalentInfo } from '#protocol/net';
import { FightWordRefMgr } from '../BattleRefs';
import { fighterPosition } from '../lineUp';
import { PlayerItem } from './item/PlayerItem';

const STEP_MS = 300;
const BAR_MS = 500;
const HEAD = 150;

/** Controls of `FightView` that belong to one team. */
export interface SideControls {
  readonly row: Node;
  /** Node that moves in and out with the current fighter's painting (`picture`): its container, or `picture` itself. */
  readonly painting: Node;
  readonly picture: Image;
  readonly bubble: Node;
  readonly words: Label;
  readonly speech: Label;
  readonly morale: Label;
  readonly bar: ProgressBar;
  readonly count: Label;
}

/** Horizontal positions of the current fighter's painting: before its entrance, during the fight, after a defeat. */
interface PaintingPath {
  readonly from: number;
  readonly to: number;
  readonly out: number;
}

const OWN: PaintingPath = { from: -230, to: 182, out: 1057 };
const THEIRS: PaintingPath = { from: 725, to: 550, out: -540 };

/** One of the two teams in a battle: shows its row of fighters, the current fighter and its health. */
export class BattleSide {
  isOut = false;
  private index = 0;
  private team: readonly BattleTalentInfo[] = [];
  private cells: readonly PlayerItem[] = [];
  private barTween: Tween | null = null;
  private readonly way = this.isEnemy ? THEIRS : OWN;

  constructor(
    private readonly ui: SideControls,
    private readonly isEnemy: boolean,
  ) {}

  get current(): BattleTalentInfo | undefined {
    return this.team[this.index];
  }

  /** Position at which damage numbers appear. */
  get head(): XY {
    return { x: this.way.to, y: HEAD };
  }

  /** Shows a team at the start of a battle. */
  show(team: readonly BattleTalentInfo[]): void {
    this.team = team;
    this.index = 0;
    this.isOut = false;
    for (const cell of this.cells) cell.destroy();
    this.cells = team.map((fighter, i) => {
      const cell = this.ui.row.addChild(new PlayerItem());
      cell.updateView(fighter);
      const { x, y, scale } = this.placeOf(i, 0);
      return cell.pos(x, y).scale(scale);
    });
    this.hideWords();
    this.hidePainting();
    this.showCurrent();
  }

  private placeOf(index: number, current: number) {
    const { width, height } = this.ui.row;
    return fighterPosition(index, current, { width, height, isEnemy: this.isEnemy });
  }

  private hidePainting(): void {
    const { painting } = this.ui;
    clearTweens(painting);
    painting.gray = false;
    painting.x = this.way.from;
    painting.alpha = 0;
  }

  private showCurrent(): void {
    this.ui.count.text = `${this.index + 1}/${this.team.length}`;
    if (this.current) this.showState(this.current, this.current.hp, this.current.maxHp);
  }

  showState({ atk }: { atk: number | bigint }, hp: number | bigint, maxHp: number | bigint): void {
    this.showNumbers(atk, hp, maxHp);
    const value = longToNumber(hp) / Math.max(1, longToNumber(maxHp));
    this.barTween?.stop();
    this.barTween = tween(this.ui.bar, { value }, BAR_MS);
  }

  /** Updates the numbers for attack and health, without moving the health bar. Used when a skill changes them. */
  showNumbers(atk: number | bigint, hp: number | bigint, maxHp: number | bigint): void {
    this.ui.speech.text = `${Math.floor(longToNumber(atk))}`;
    this.ui.morale.text = `${longToNumber(hp)}/${longToNumber(maxHp)}`;
  }

  /** Moves the current fighter's painting in, unless it is already there. */
  enter(fighter: BattleTalentInfo | undefined): void {
    const { painting, picture } = this.ui;
    this.cells[this.index]?.select(true);
    if (fighter) picture.skin = PathUtil.getPaintingLargeBase(fighter.talentRefId);
    tween(painting, { x: this.way.to, alpha: 1 }, STEP_MS, { replace: true });
  }

  say(fighter: BattleTalentInfo | undefined): void {
    this.ui.words.text = fighter ? FightWordRefMgr.it.getFightWord(fighter.talentRefId) : '';
    this.ui.bubble.visible = this.ui.words.text !== '';
  }

  hideWords(): void {
    this.ui.bubble.visible = false;
  }

  /** Greys out the defeated fighter and moves its painting away. */
  leave(): void {
    this.ui.painting.gray = true;
    tween(this.ui.painting, { x: this.way.out }, STEP_MS, { replace: true });
  }

  /** Moves the team's row until the next fighter is in the middle. */
  moveOn(): void {
    const next = this.index + 1;
    for (const [i, cell] of this.cells.entries()) {
      const { x, y, scale } = this.placeOf(i, next);
      cell.select(false);
      cell.gray = i < next;
      tween(cell, { x, y, scaleX: scale, scaleY: scale }, STEP_MS, { replace: true });
    }
    this.hidePainting();
  }

  stepIn(): void {
    this.index++;
    this.isOut = false;
    this.showCurrent();
  }

  stop(): void {
    this.barTween?.stop();
    clearTweens(this.ui.painting);
  }
}
