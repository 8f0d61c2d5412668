import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { pushView } from '#kit/view/tap';
import type { ConsumeContest, ConsumeContestApi } from '../ConsumeContest';

interface ContestButtons extends Node {
  readonly btnShop: Node;
  readonly btnExchange: Node;
  readonly btnRank: Node;
}

/** Binds the buttons for a contest's shop, exchange and rewards. `choose` gets the item selected in the shop. */
export function bindContestButtons(
  ui: ContestButtons,
  { get, views }: ConsumeContestApi,
  activityId: string,
  choose: (itemId: number) => void,
): void {
  const { btnExchange, btnRank, btnShop } = ui;
  btnExchange.on('click', ui, () => pushView(btnExchange, views.exchange, activityId));
  btnRank.on('click', ui, () => pushView(btnRank, views.reward, activityId));
  btnShop.on('click', ui, () => {
    if (get(activityId)?.isOver) gameHooks.showTips(Language.p510);
    else pushView(btnShop, views.shop, [activityId, 0, choose]);
  });
}

export function showContestBadges(
  { btnRank, btnShop }: ContestButtons,
  { hasItemRed, hasRankRed }: ConsumeContest,
): void {
  RPMgr.setIcon(hasRankRed, btnRank);
  RPMgr.setIcon(hasItemRed, btnShop);
}
