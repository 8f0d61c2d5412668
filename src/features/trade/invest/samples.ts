import { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { clock } from '#engine/Clock';
import { Minute } from '#framework/constants';
import { EInvestSelectTeamType } from '#framework/enums/investment';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { TimerUtils } from '#framework/util/TimerUtils';
import { sampleBots } from '#kit/sampleBots';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import {
  CmdInvestBattleLogVO,
  CmdInvestCityVO,
  CmdInvestInfoRspMsg,
  CmdInvestLogVO,
  type CmdInvestPlayerVO,
  CmdInvestPointVO,
  InvestState,
} from '#protocol/net';
import { InvestFightUtils } from './InvestFightUtils';
import { InvestProxy } from './InvestProxy';
import { InvestRefMgr } from './InvestRefMgr';
import { InvestUtils } from './InvestUtils';

const [GUILD, TOWN, MATES, OWN, FREE, TAKEN] = [7, 1, 3, 11, 12, 13];
const COIN = 64_000_000;

const OUTFITS = [
  [501101, 502101, 506101, 508101, 511101],
  [501103, 506103, 508103, 509103, 511103],
];

const person = (i: number, own: MessageBody<CmdInvestPlayerVO> = {}) =>
  ({
    playerId: sampleBots.firstId + i,
    playerName: sampleBots.names[i % 10],
    serverId: i % 2 ? 127 : 128,
    guildId: 1000 + (i % 3),
    guildName: '长乐坊',
    avatar: 110001 + (i % 8),
    vipLevel: i % 5,
    hostility: i === 3,
    clothingRefIds: OUTFITS[i > 0 ? 1 : 0]!,
    atkCount: i,
    ...own,
  }) as CmdInvestPlayerVO;

const rivals = { id: 1, talents: [104, 107, 110].map((talentId, i) => ({ talentId, operate: 4200 - 900 * i })) };

/**
 * Creates sample data for a day of fighting. The player has one team on a map point and one idle team. Half of the map
 * points are occupied, or all if `isFull` is set.
 */
function setUpWar(isFull = false): void {
  const { re } = InvestProxy;
  const { playerId, nickname } = GlobalData.player;
  const partners = [101, 102, 103, 106, 111, 112].map((talentId, i) => ({ talentId, operate: 3600 - 300 * i }));
  const teams = [0, 1].map((i) => ({ id: InvestUtils.getTeamId(i + 1), talents: partners.slice(3 * i, 3 * i + 3) }));
  const me = person(0, {
    playerId,
    playerName: nickname,
    guildId: GlobalData.player.guildId || GUILD,
    hostility: false,
  });
  const points = InvestRefMgr.it
    .getCityRefs()
    .flatMap(({ refId }) => InvestRefMgr.it.getPointRefByCityId(refId))
    .map(({ refId, cityId }, i): MessageBody<CmdInvestPointVO> => {
      if (refId === OWN) return { refId, playerInfo: me, teamInfo: teams[0]!, coin: COIN };
      // The player's guild holds points in the middle town.
      const playerInfo = person(i, cityId === MATES ? { guildId: me.guildId } : {});
      return isFull || (i % 2 === 0 && refId !== FREE)
        ? { refId, playerInfo, teamInfo: rivals, coin: COIN }
        : { refId };
    });
  const lastOutputTime = TimerUtils.serverTime - Minute;
  const sample = {
    state: InvestState.fight,
    serverIds: [127, 128],
    teamInfos: teams,
    hostilityList: [person(3), person(5)],
    talentInfos: partners.map(({ talentId, operate }, i) => ({
      talentId,
      operate,
      level: 120,
      atkCount: Math.min(i, 3),
      startResetTime: TimerUtils.serverTime,
    })),
    outputInfos: [{ refId: OWN, lastOutputTime, totalReward: [{ itemRefId: 212101, count: 420, itemType: 1 }] }],
  };
  re.keep(new CmdInvestInfoRspMsg(sample as never));
  re.setPointInfoVOs(points.map((point) => new CmdInvestPointVO(point as never)));
  const weatherStartTime = TimerUtils.serverTime;
  re.setCityInfoVOs(
    InvestRefMgr.it.getCityRefs().map(({ refId: cityId }) => {
      const weather = isFull || cityId % 2 ? { weatherId: cityId, weatherStartTime } : {};
      return new CmdInvestCityVO({ cityId, ...weather, blessing: true });
    }),
  );
}

/** Creates the sample data twice, because the server's responses overwrite the first version. */
function setUpWarTwice(isFull = false): void {
  setUpWar(isFull);
  clock.once(300, setUpWarTwice, () => {
    setUpWar(isFull);
    AppFacade.it.tell(CmdCode.InvestCityPointInfo, undefined as never);
  });
}

const point = (refId: number) => {
  setUpWar();
  return InvestProxy.re.getPointInfoVO(refId)!;
};

function battle(win: boolean) {
  setUpWar();
  const log = new CmdInvestBattleLogVO({
    pointId: TAKEN,
    atkInfo: person(0),
    defInfo: person(4),
    win,
    time: TimerUtils.serverTime,
    atkCoin: 90_000_000,
    atkLossCoin: 60_000_000,
    defCoin: 90_000_000,
    defLossCoin: 45_000_000,
  });
  const members = InvestFightUtils.getMyTeamById(InvestUtils.getTeamId(1));
  const attacker = InvestFightUtils.getFightPlayerVO(members, log, true);
  return [win, log, attacker, InvestFightUtils.getFightPlayerVO(rivals.talents, log, false)] as const;
}

const news = () =>
  [2, 3].map(
    (type) =>
      new CmdInvestLogVO({
        type,
        cityId: TOWN,
        pointId: OWN,
        time: TimerUtils.serverTime,
        subCoin: 3_000_000,
        win: type === 2,
        otherPlayer: person(3),
        output: [{ itemRefId: 212101, count: 300, itemType: 1 }],
      } as never),
  );

const stronghold = () => {
  setUpWar();
  return InvestRefMgr.it.getGuildPointRefs()[0]!;
};

export const sampleViewArguments = {
  InvestMain: () => setUpWar(),
  InvestCityMain: () => setUpWarTwice(),
  'InvestCityMain:full': () => setUpWarTwice(true),
  InvestCityDetails: () => {
    setUpWar();
    return TOWN;
  },
  InvestOutputDetails: () => {
    setUpWar();
    return TOWN;
  },
  InvestMyTeamList: () => {
    setUpWar();
    return [EInvestSelectTeamType.Formation] as const;
  },
  'InvestMyTeamList:pick': () => {
    setUpWar();
    return [EInvestSelectTeamType.dispatch, FREE] as const;
  },
  InvestSelectTalent: () => {
    setUpWar();
    return InvestProxy.re.getInvestInfoVO!.getTeamInfos()[1] ?? null;
  },
  InvestOccupy: () => {
    setUpWar();
    return InvestRefMgr.it.getPointRef(FREE)!;
  },
  InvestRepel: () => point(TAKEN),
  'InvestRepel:team': () => {
    const rival = point(TAKEN);
    const [, idle] = InvestProxy.re.getInvestInfoVO!.getTeamInfos();
    clock.once(300, rival, () => AppFacade.it.tell(NotifyName.InvestSelectTeam, idle!));
    return rival;
  },
  InvestRepelOccupy: () => {
    setUpWar();
    return [FREE, sampleBots.names[3]!, InvestUtils.getTeamId(1)] as const;
  },
  InvestMyPoint: () => point(OWN),
  InvestMyInvest: () => setUpWar(),
  InvestLog: () => setUpWar(),
  InvestTips: () => {
    setUpWar();
    return news();
  },
  InvestPlayerDetails: () => {
    setUpWar();
    return person(4);
  },
  InvestRankDialog: () => setUpWar(),
  InvestRankRewardDialog: () => setUpWar(),
  InvestShopView: () => setUpWar(),
  InvestBuildingView: () => setUpWar(),
  InvestBuildingMsgView: stronghold,
  InvestBuildingDonateView: () => ({ ref: stronghold(), itemVO: new ItemVO(212101, 1) }),
  InvestFightView: () => battle(true),
  InvestFightResultView: () => {
    const [win, , attacker, defender] = battle(true);
    return [win, attacker, defender] as const;
  },
};
