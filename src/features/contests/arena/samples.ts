import { FightProxy } from '#features/story/battle/FightProxy';
import { FightType } from '#features/story/battle/FightType';
import { sampleBattleReport } from '#features/story/battle/samples';
import { CmdArenaChallengeRspMsg, CmdArenaFastChallengeRspMsg, CmdItemVO } from '#protocol/net';
import { ArenaProxy } from './ArenaProxy';
import { ARENA_OPPONENT_AVATARS } from './ArenaRules';

const [COIN, DIAMONDS, CLOTH] = [100027, 100002, 200068];
const items = (...goods: readonly (readonly [itemRefId: number, count: number])[]): CmdItemVO[] =>
  goods.map(([itemRefId, count]) => new CmdItemVO({ itemRefId, count }));

/** Fills the proxies with the result of an arena challenge, as the result dialogs need it. */
function prepare(isVictory: boolean): void {
  const rank = isVictory
    ? { newRank: 136, oldRank: 152, enemyRank: 152, reward: items([DIAMONDS, 80], [CLOTH, 3]) }
    : { newRank: 152, oldRank: 152, enemyRank: 136 };
  const reward = items([COIN, isVictory ? 20 : 10]);
  const answer = CmdArenaChallengeRspMsg.encode({ rank, reward }).finish();
  ArenaProxy.re.keepChallenge(CmdArenaChallengeRspMsg.decode(answer));
  const fightReport = sampleBattleReport(isVictory);
  Object.assign(fightReport.enemyLineup!.player!, { nickname: '画师知秋', figure: `${ARENA_OPPONENT_AVATARS[2]}` });
  Object.assign(FightProxy.re, { fightReport, fightType: FightType.land });
}

export const sampleViewArguments = {
  ArenaSucDialog: () => prepare(true),
  ArenaLoseDialog: () => prepare(false),
  ArenaFastRewardDialog: () => {
    const reward = Array.from({ length: 5 }, () => ({ reward: items([COIN, 20]) }));
    return [new CmdArenaFastChallengeRspMsg({ playerId: -270, reward })] as const;
  },
};
