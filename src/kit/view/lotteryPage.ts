import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { hooks } from '#engine/hooks';
import type { Node } from '#engine/Node';
import { Script } from '#engine/Script';
import type { List } from '#engine/ui/List';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { DrawButtonsUI } from '#ui/frame/drawButtons';
import type { Promised } from '../cell/PromiseChip';
import type { Choice } from '../cell/TickBox';
import { showReward } from '../reward/showReward';
import { submit } from './tap';

/** What a game of chance says of itself. */
export interface Draw {
  /** What so many draws cost now: one thing, or tickets and what has to be paid for the rest. */
  cost(times: number): readonly ItemVO[];
  /** Whether the next single draw is free. */
  isFree(): boolean;
  /** Why nothing can be drawn any more; nothing while it can. Its buttons are grey then, and say so. */
  closed?(): string;
  /** Whether she can pay for so many, where more is said than what is short. */
  allows?(times: number): boolean;
  /** The server time of the next free one. */
  freeAt?(): number;
  /** What was won; nothing when the player changed her mind. */
  send(times: number): Promise<readonly ItemVO[]>;
  /** What there is to see before the prizes. */
  play?(won: readonly ItemVO[]): Promise<void>;
  /** Whether she skips that; without it there is no box to tick. */
  skip?: Choice;
  /** Who leaves before the prizes were shown finds them in her bag, and no popup follows her. */
  endsWithView?: boolean;
  /** After each draw, also a refused one. Its prizes are out, so what it changed may be seen. */
  ended?(): void;
  /** She has looked at her prizes, and put them away. */
  seen?(): void;
  /** What is sure to come, and how soon: several counters, in a frame with `promises`. */
  promises?(): readonly Promised[];
}

export interface LotteryPage {
  /** When costs or free draws may have changed. */
  refresh(): void;
  /** As a tap on a button does. */
  draw(times: 1 | 10): Promise<void>;
}

class Leaving extends Script {
  left: () => void = () => {};

  override onDestroy(): void {
    this.left();
  }
}

type DrawView = Node & DrawButtonsUI & { readonly listPromise?: List };

/**
 * Runs the buttons of a `draw` frame, or of `drawButtons` on a page. They rest while one draw is under way. Who leaves
 * before the end still sees what she won, unless the draw says otherwise.
 */
export function bindLotteryPage(ui: DrawView, draw: Draw): LotteryPage {
  const { btnOne, btnTen } = ui;
  const left = new Promise<void>((resolve) => {
    ui.addScript(Leaving).left = resolve;
  });
  let isBusy = false;

  const rest = (on: boolean): void => {
    isBusy = on;
    for (const button of [btnOne, btnTen]) if (button) button.disabled = on;
  };

  const refresh = (): void => {
    const isClosed = !!draw.closed?.();
    const isFree = !isClosed && draw.isFree();
    const freeAt = draw.freeAt?.() ?? 0;
    const isSoon = !isClosed && !isFree && freeAt > TimerUtils.serverTime;
    ui.costOne.show(isFree ? null : (draw.cost(1)[0] ?? null));
    if (btnTen) {
      const [ten = null, more] = draw.cost(10);
      ui.costTen!.show(ten);
      ui.restTen!.visible = more !== undefined;
      if (more) ui.restTen!.show(more);
    }
    for (const button of [btnOne, btnTen]) if (button) button.gray = isClosed;
    ui.lbFree.visible = isSoon;
    if (isSoon) countdown(ui.lbFree, freeAt, showFree, refresh);
    RPMgr.setIcon(isFree, btnOne);
    if (ui.listPromise) ui.listPromise.array = draw.promises?.() ?? [];
  };
  const showFree = (wait: number): void => {
    ui.lbFree.text = TimerUtils.leftTime(wait) + Language.p906;
  };

  const play = async (won: readonly ItemVO[]): Promise<void> => {
    if (draw.skip?.get()) return;
    try {
      await Promise.race([draw.play?.(won), left]);
    } catch (error) {
      hooks.failed(error, 'draw');
    }
  };

  const run = async (times: 1 | 10): Promise<void> => {
    if (isBusy) return;
    const closed = draw.closed?.();
    if (closed) {
      gameHooks.showTips(closed);
      return;
    }
    const isFree = times === 1 && draw.isFree();
    const canPay = draw.allows ?? ((count) => ItemUtils.checkAndShowConsumeEnough(draw.cost(count)));
    if (!isFree && !canPay(times)) return;
    rest(true);
    try {
      const won = (await submit((times === 10 && btnTen) || btnOne, () => draw.send(times))) ?? [];
      if (won.length === 0) return;
      await play(won);
      if (!ui.destroyed || !draw.endsWithView) showReward(won, { closed: () => ui.destroyed || draw.seen?.() });
    } finally {
      if (!ui.destroyed) {
        rest(false);
        refresh();
        draw.ended?.();
      }
    }
  };

  btnOne.on('click', ui, () => void run(1));
  btnTen?.on('click', ui, () => void run(10));
  ui.tickSkip.visible = draw.skip !== undefined;
  if (draw.skip) ui.tickSkip.bind(draw.skip);
  refresh();
  return { refresh, draw: run };
}
