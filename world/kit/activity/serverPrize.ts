import { rankServers } from '#features/contests/kfContest/KfContestRules';
import { findRankBand } from '#features/contests/rankContest/ContestRules';
import type { MessageBody } from '#protocol/message';
import type { CmdItemVO } from '#protocol/net';
import { Refusal } from '../../handlers';
import { serversInArea } from '../../servers';
import { type Goods, grant, resolveGoods } from '../goods';
import type { Round } from './parts';
import type { Ranking } from './ranking';

interface Run extends Round {
  readonly ranking: Ranking;
  readonly server: { isPaid: boolean };
}

interface Band {
  readonly rank: string;
  readonly reward: string;
}

/** Defines the reward that all players of a server get for their server's rank in a contest between servers. */
export function serverPrize<R extends Run>(bandsIn: (run: R) => readonly Band[]) {
  function owed(run: R): Goods[] {
    const { player, ranking, server } = run;
    const { serverId } = player.record;
    const own = rankServers(serversInArea(serverId), ranking.list()).find((one) => one.serverId === serverId);
    return server.isPaid || !own?.value ? [] : resolveGoods(findRankBand(bandsIn(run), own.rank)?.reward ?? '');
  }
  return {
    owed,
    claim(run: R): MessageBody<CmdItemVO>[] {
      const goods = owed(run);
      if (goods.length === 0) throw new Refusal('没有可以领取的区服奖励');
      run.server.isPaid = true;
      return grant(run.player, goods);
    },
  };
}
