import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdAdRewardVO } from '#protocol/net';
import { SECOND } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { grant, resolveGoods } from '#world/kit/goods';
import { resetDaily } from '#world/kit/resetDaily';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import { adRewardRef } from '../tables';

const videos = loadRows(adRewardRef);

interface WatchRecord {
  day: number;
  count: number;
  last: number;
}

const memory = definePlayerState<Record<number, WatchRecord>>('adRewards', () => ({}));

function watchRecordOf(player: Player, refId: number): WatchRecord {
  const own = memory(player);
  own[refId] ??= { day: 0, count: 0, last: 0 };
  return resetDaily(own[refId], player.world, { count: 0 });
}

function infoOf(player: Player, refId: number): MessageBody<CmdAdRewardVO> {
  const { count, last } = watchRecordOf(player, refId);
  return { refId, dailyCount: count, lastReward: last };
}

export const requestHandlers: Handlers = {
  [CmdCode.AdRewardInfo]: (player) => ({ list: videos.map(({ refId }) => infoOf(player, refId)) }),
  [CmdCode.AdRewardWatch]: (player, { refId }) => {
    const film = videos.get(refId);
    if (film?.open !== 1) throw new Refusal('现在没有短片可看');
    const seen = watchRecordOf(player, refId);
    const now = player.world.clock.now();
    if (seen.count >= film.countLimit || now < seen.last + film.rewardCd * SECOND) throw new Refusal('歇一会儿再看吧');
    seen.count++;
    seen.last = now;
    return { vo: infoOf(player, refId), reward: grant(player, resolveGoods(film.reward)) };
  },
};
