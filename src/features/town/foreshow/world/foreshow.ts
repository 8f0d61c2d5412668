/*
 * Answers requests about announced features and pays out their rewards. Only claims are stored per
 * player; `infoOf` derives the rest from whether the feature is open now, so unlocking needs no
 * bookkeeping here. Claims are checked with the same `infoOf`, which keeps the reported state and
 * the enforced one in agreement.
 */
import { functionForeshowRef } from '#data/ref/tables/tables';
import { isFeatureOpen } from '#features/town/funcOpen/world/levels';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { type CmdFuncForeShowInfo, TaskState } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { grant, resolveGoods } from '#world/kit/goods';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';

const rows = loadRows(functionForeshowRef);

/** Ids of the announced game features whose reward the player has claimed. */
const claimedRewards = definePlayerState<Record<number, true>>('foreshow', () => ({}));

function infoOf(player: Player, refId: number): MessageBody<CmdFuncForeShowInfo> {
  const isOpen = isFeatureOpen(player, refId);
  // A claim outranks the lock, so a claimed feature stays Finished even if it closes again.
  const state = claimedRewards(player)[refId] ? TaskState.Finished : isOpen ? TaskState.Achieved : TaskState.Accepted;
  return { refId, progress: isOpen ? 1 : 0, state };
}

export const requestHandlers: Handlers = {
  [CmdCode.FuncForeShowInfo]: (player) => ({ infos: rows.map(({ refId }) => infoOf(player, refId)) }),
  [CmdCode.FuncForeShowReward]: (player, { refId }) => {
    const row = rows.get(refId);
    if (!row || infoOf(player, refId).state !== TaskState.Achieved) throw new Refusal('这份贺礼现在不能领');
    // Recorded before `infoOf` runs below, so that the answer already reports Finished.
    claimedRewards(player)[refId] = true;
    return { reward: grant(player, resolveGoods(row.reward)), info: infoOf(player, refId) };
  },
};
