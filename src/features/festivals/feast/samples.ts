import { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { FightProxy } from '#features/story/battle/FightProxy';
import { FightType } from '#features/story/battle/FightType';
import { sampleBattleReport } from '#features/story/battle/samples';
import { TimerUtils } from '#framework/util/TimerUtils';
import { sampleBots } from '#kit/sampleBots';
import {
  CmdItemVO,
  CmdReceptionBossScoreInfo,
  CmdReceptionBossScoreLog,
  CmdReceptionBossVO,
  CmdReceptionNegotiaveVO,
} from '#protocol/net';
import { FeastProxy } from './FeastProxy';
import { PLUNDER_LOG_TYPE } from './FeastRules';

const [CAKE, DUCK] = [212581, 212583];
const { firstId: FIRST, names: NAMES } = sampleBots;
const nameOf = (i: number): string => NAMES[i % NAMES.length]!;
const items = (...goods: readonly (readonly [itemRefId: number, count: number])[]): CmdItemVO[] =>
  goods.map(([itemRefId, count]) => new CmdItemVO({ itemRefId, count }));

const place = (i: number): CmdReceptionBossScoreInfo =>
  new CmdReceptionBossScoreInfo({
    rank: i + 1,
    serverId: 128,
    playerId: FIRST + i,
    playerName: nameOf(i),
    avatar: 110001 + i,
    score: 640 - 55 * i,
    lootCount: i % 3,
    power: 18_600 - 900 * i,
  });

/** Adds sample data of a boss fight: a ranking, and a plunder that the player can avenge. */
function addBossFight(): void {
  const { re } = FeastProxy;
  const row = re.getCurBossRefByTime();
  const { playerId: defId } = GlobalData.player;
  const wrong = {
    uuid: '1',
    type: PLUNDER_LOG_TYPE,
    atkId: FIRST + 1,
    atkName: nameOf(1),
    atkAvatar: 110002,
    defId,
    score: 12,
  };
  const logTime = TimerUtils.serverTime;
  const boss = new CmdReceptionBossVO({
    refId: row?.refId ?? 1,
    hp: 284_000,
    hpMax: 520_000,
    rank: 4,
    score: 420,
    lootCount: 1,
    scores: [0, 1, 2, 3, 4, 5].map(place),
    logs: [new CmdReceptionBossScoreLog({ ...wrong, logTime })],
  });
  re.records.keep(undefined, { boss });
}

/** Creates a sample negotiation that the player started a few minutes ago. */
const talk = (): CmdReceptionNegotiaveVO =>
  new CmdReceptionNegotiaveVO({
    id: 1,
    refId: 6,
    hp: 86_000,
    hpMax: 120_000,
    createTime: TimerUtils.serverTime - 1_000_000,
    player: { playerId: GlobalData.player.playerId, nickname: GlobalData.player.nickname },
  });

/** Sets sample data for the views that show the result of a battle. */
const fought = (...customReward: readonly unknown[]): void =>
  void Object.assign(FightProxy.re, { fightReport: sampleBattleReport(), fightType: FightType.feast, customReward });

export const sampleViewArguments = {
  'FeastMain:table': () => ({ tabIndex: 1 }),
  'FeastMain:guest': () => ({ tabIndex: 2 }),
  EventSelect: () => FeastProxy.re.records.keep(undefined, { eventRefId: 1 }),
  EventHelp: () => FeastProxy.re.records.keep(undefined, { eventRefId: 4 }),
  EventBattle: () => FeastProxy.re.records.keep(undefined, { eventRefId: 6, found: talk() }),
  FeastAniDialog: () => () => {},
  FeastHelpRewardDialog: () => [[new ItemVO(CAKE, 3)], 4] as const,
  PlunderDialog: () => {
    addBossFight();
    return [place(0), ''] as const;
  },
  BossRankDialog: addBossFight,
  RevengeDialog: addBossFight,
  FeastWinBoss: () => fought(items([CAKE, 1], [200011, 1]), items([DUCK, 2], [200012, 1]), 100),
  FeastWinPlunder: () => fought(32),
};
