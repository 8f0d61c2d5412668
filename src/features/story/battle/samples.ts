import { GlobalData } from '#data/player/GlobalData';
import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import type { MessageBody } from '#protocol/message';
import { CmdBattleResultInfo, CmdItemVO, ReportType } from '#protocol/net';
import { FightProxy } from './FightProxy';
import { FightType } from './FightType';
import type { SkillCast } from './GameLogic';

const fighter = (id: number, talentRefId: number, level: number, star: number, atk: number, maxHp: number) => ({
  id,
  talentRefId,
  name: TalentRefMgr.it.getTalentRefById(talentRefId)?.name,
  level,
  star,
  atk,
  hp: maxHp,
  maxHp,
  isEnemy: id > 100,
});

/**
 * An attack: ids of attacker and target, damage (negative for a critical hit), remaining and maximum health of the
 * target.
 */
type Blow = readonly [from: number, to: number, damage: number, left: number, most: number];
const blow = ([atkId, defId, damage, defAfterHp, defMaxHp]: Blow) => ({
  atkId,
  defId,
  damage: Math.abs(damage),
  crit: damage < 0,
  defAfterHp,
  defMaxHp,
});
const round = (ours: Blow, theirs: Blow) => ({ reportType: ReportType.atk, atkInfo: [blow(ours), blow(theirs)] });
const cast = (casterId: number, skillId: number, ...targets: readonly (readonly [number, number, number])[]) => ({
  reportType: ReportType.effect,
  effectInfo: {
    casterId,
    skillId,
    level: 3,
    targets: targets.map(([targetId, afterAtk, hp]) => ({ targetId, afterAtk, afterHp: hp, maxHp: hp })),
  },
});

/** Battle with skills, critical hits and a round that defeats both fighters. */
const battle = (isVictory: boolean): MessageBody<CmdBattleResultInfo> => ({
  isVictory,
  selfLineup: {
    player: { playerId: GlobalData.player.playerId, nickname: '苏小棠', identityRefId: 3, power: 12_860 },
    talent: [fighter(1, 101, 24, 3, 126, 960), fighter(2, 102, 20, 2, 170, 880), fighter(3, 104, 18, 4, 140, 1240)],
  },
  enemyLineup: {
    player: { nickname: '钱四海', power: 11_400, figure: '900002' },
    talent: [fighter(101, 900002, 20, 0, 150, 900), fighter(102, 900003, 20, 0, 150, 620)],
  },
  reportInfo: [
    cast(1, 1301, [1, 141, 960]),
    cast(101, 1302, [1, 128, 960]),
    round([1, 101, 360, 540, 900], [101, 1, 430, 530, 960]),
    round([1, 101, -640, 0, 900], [101, 1, 560, 0, 960]),
    cast(2, 1304, [2, 180, 880], [3, 148, 1240]),
    round([2, 102, 420, 200, 620], [102, 2, -780, 100, 880]),
    round([2, 102, 410, 0, 620], [102, 2, 80, 20, 880]),
  ],
});

/** Creates a sample battle report. Encoding and decoding gives it the same form as a report from the server. */
export const sampleBattleReport = (isVictory = true): CmdBattleResultInfo =>
  CmdBattleResultInfo.decode(CmdBattleResultInfo.encode(battle(isVictory)).finish());

const reward = [
  [100001, 5000],
  [100002, 20],
  [200069, 3],
].map(([itemRefId, count]) => new CmdItemVO({ itemRefId, count }));

/** Sets up `FightProxy` as if this battle had just been played. */
function setUpFight(type: FightType, isVictory = true, rewards: readonly CmdItemVO[] = reward): FightType {
  const fight = FightProxy.re;
  fight.fightReport = sampleBattleReport(isVictory);
  fight.fightType = type;
  fight.fightReward = rewards;
  return type;
}

export const sampleViewArguments = {
  FightLoadingView: () => void setUpFight(FightType.default),
  FightView: () => void setUpFight(FightType.default),
  FightWinView: () => setUpFight(FightType.mainline),
  FightLoseView: () => setUpFight(FightType.mainline, false, []),
  FightSkillView: (): SkillCast => {
    setUpFight(FightType.default);
    const find = (id: number) => FightProxy.re.getTalentById(id)!;
    return [find(2), 1304, 3, [find(1), find(2), find(3)]];
  },
};
