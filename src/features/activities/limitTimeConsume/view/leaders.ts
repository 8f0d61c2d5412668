import { serverLeaderRow, serverRankRow } from '#features/contests/kfContest/view/leaders';
import { CommonRankVO } from '#features/contests/rank/CommonRankVO';
import { clothesOf } from '#features/contests/rank/clothesOf';
import { serverName } from '#features/contests/rank/serverName';
import { createOwnEntry, rankEntryOf } from '#features/contests/rank/view/ranked';
import { Language } from '#framework/Language';
import type { RankingData, RankingRow } from '#kit/view/bindRankPage';
import { AccountManager } from '#platform/login/AccountManager';
import type { ConsumeContest, ContestRanking } from '../ConsumeContest';

/** Label of a contest's ranking, which compares either players or servers */
export const contestBoardLabel = ({ of }: ContestRanking): string =>
  of === 'people' ? Language.lampPeople : Language.lampServers;

/** Creates the list rows of a contest ranking. In cross-server contests, players are listed with their servers. */
export function createContestRankingRows({ boards }: ConsumeContest, nth: number): RankingData {
  const board = boards[nth];
  if (!board) return { rows: [], own: null };
  const { of, place, rows, score } = board;
  const isFar = boards.length > 1;
  const server = AccountManager.it.getLoginServer()?.id ?? 0;
  return {
    rows: rows.map((row) =>
      row instanceof CommonRankVO
        ? personOf(row, isFar)
        : { ...serverLeaderRow(row, boards[0]!), score: scoreText(row.value) },
    ),
    own: of === 'people' ? createOwnEntry(place, scoreText(score)) : serverRankRow(place, server, scoreText(score)),
  };
}

const scoreText = (score: number): string => `${Language.lampScoreUnit} ${score}`;

const personOf = (row: CommonRankVO, isFar: boolean): RankingRow => ({
  ...rankEntryOf(row),
  ...(isFar && { title: serverName(row.getServerId()) }),
  score: scoreText(row.getValue()),
  clothes: () => clothesOf(row),
});
