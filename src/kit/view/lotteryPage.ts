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
import type { GuaranteedPrize } from '../cell/PromiseChip';
import type { ToggleSetting } from '../cell/TickBox';
import { showReward } from '../reward/showReward';
import { submit } from './tap';

/** Configuration of a lottery page: costs, requests and animation of the draws. */
export interface LotteryOptions {
  /** Cost of `times` draws: up to two items. Example: 7 tickets, and diamonds instead of 3 missing tickets. */
  cost(times: number): readonly ItemVO[];
  /** Whether the next single draw is free. */
  isFree(): boolean;
  /**
   * Returns the reason why no draw is possible, or an empty text. If there is a reason, the buttons are grey and a tap
   * shows it.
   */
  closed?(): string;
  /**
   * Replaces the default check whether the player can pay for the draws. If it returns false, it must have told the
   * player what to do.
   */
  allows?(times: number): boolean;
  /** Server time at which the next free draw becomes available. */
  freeAt?(): number;
  /** Sends the request for `times` draws. Returns the prizes, or an empty array if the player cancelled. */
  send(times: number): Promise<readonly ItemVO[]>;
  /** Plays the animation before the prizes are shown. */
  play?(won: readonly ItemVO[]): Promise<void>;
  /** Setting with which the player skips the animation. Without it, the page has no checkbox for skipping. */
  skip?: ToggleSetting;
  /** Whether to skip the popup with the prizes if the view closes during the animation. */
  endsWithView?: boolean;
  /**
   * Called after each draw, even a refused one. The popup with the prizes is already open, so the view can update
   * behind it.
   */
  ended?(): void;
  /** Called when the player closes the popup with the prizes. */
  seen?(): void;
  /** Guaranteed prizes, each with the number of draws until the player gets it. Needs a `listPromise` in the view. */
  promises?(): readonly GuaranteedPrize[];
}

/** Controls a lottery page from its view: updates the displayed costs, or starts a draw. */
export interface LotteryPage {
  /** Updates the displayed costs and free draws. Call it when they may have changed. */
  refresh(): void;
  /** Draws one or ten times, like a tap on the button. */
  draw(times: 1 | 10): Promise<void>;
}

class DestroyListener extends Script {
  left: () => void = () => {};

  override onDestroy(): void {
    this.left();
  }
}

type DrawView = Node & DrawButtonsUI & { readonly listPromise?: List };

/** Binds the buttons of a lottery page: draws once or ten times, plays the animation and shows the prizes. */
export function bindLotteryPage(ui: DrawView, draw: LotteryOptions): LotteryPage {
  const { btnOne, btnTen } = ui;
  const left = new Promise<void>((resolve) => {
    ui.addScript(DestroyListener).left = resolve;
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
