/*
 * Fills a list item when a row is assigned to `dataSource`. Medal and reward depend only on the
 * rank, while name, portrait and second line depend on whether somebody holds it.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { serverName } from '#features/contests/rank/serverName';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { showRankMedal } from '#kit/cell/showRankMedal';
import { ItemRankUI } from '#ui/activityRank/item/ItemRank';
import type { ForwardRankRow } from '../forwardRankRows';

/** List item of a contest ranking: a rank's reward, and the player at this rank or the minimum score. */
export class ItemRank extends ItemRankUI {
  set dataSource(row: ForwardRankRow) {
    const { enterScore, holder, place, reward } = row;
    const { head, lbName, lbTitle, listItem } = this;
    showRankMedal(this, place);
    listItem.array = ItemUtils.design2itemList(reward);
    head.visible = holder !== undefined;
    lbName.text = holder?.playerName ?? Language.w21;
    lbTitle.text = holder
      ? `${serverName(holder.serverId)} ${StringUtil.format(Language.forwardScore, holder.playerScore)}`
      : StringUtil.format(Language.forwardGoal, enterScore);
    // An empty rank has nobody to show or link to. Its head is already hidden, so what an earlier
    // row put there can stay.
    if (!holder) return;
    head.setData(holder.playerPersonality);
    head.leadTo(holder.playerId, holder.serverId);
  }
}
