import { qualityNameColours } from '#assets/art/tokens';
import { GlobalData } from '#data/player/GlobalData';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { PathUtil } from '#framework/util/PathUtil';
import type { CmdInvestTeamTalentVO } from '#protocol/net';
import { InvestProxy } from './InvestProxy';
import { InvestRefMgr } from './InvestRefMgr';
import * as rules from './InvestRules';

const WEATHER: Readonly<Record<number, { readonly icon: string; readonly ani: string }>> = {
  1: { icon: 'ui/invest/kfshtz_tq_ty.png', ani: 'invest/ty' },
  2: { icon: 'ui/invest/kfshtz_tq_dy.png', ani: 'invest/dy' },
  3: { icon: 'ui/invest/kfshtz_tq_df.png', ani: 'invest/df' },
  4: { icon: 'ui/invest/kfshtz_tq_xy.png', ani: 'invest/xy' },
  5: { icon: 'ui/invest/kfshtz_tq_xx.png', ani: 'invest/xx' },
};
/** Names and colours of small, medium and large map points. */
const POINT_TYPES = {
  1: { name: 'm140', color: qualityNameColours[1] },
  2: { name: 'm141', color: qualityNameColours[2] },
  3: { name: 'm142', color: qualityNameColours[4] },
} as const;
const kindOf = (type: number): (typeof POINT_TYPES)[1 | 2 | 3] | undefined => POINT_TYPES[type as 1];

const point = (pointId: number) => InvestRefMgr.it.getPointRef(pointId);
const days = (): number => InvestProxy.re.getInvestInfoVO?.getMinOpenServerDays() ?? 1;
const levels = (ids: readonly number[]): number => InvestProxy.re.getInvestInfoVO?.getTeamTotaLevel(ids) ?? 0;

/** Conditions that affect cost and output in a town, from the data that the server has sent so far. */
function townConditions(cityId: number): rules.TownConditions {
  const city = InvestProxy.re.getCityInfoVO(cityId);
  const [, guild = [], all = []] = city?.getPointsArr() ?? [];
  const weather = city?.isWeather() ? city.weatherId : 0;
  return { held: all.length, own: guild.length, weather, blessing: city?.blessing ?? false };
}

/** Helpers for the guild war's views: names and icons, and the rules applied to the current state of the war. */
export const InvestUtils = {
  getTeamIndex: (teamId: number | bigint): number =>
    longToNumber(teamId) - rules.TEAM_IDS_PER_PLAYER * GlobalData.player.playerId,
  getTeamId: (index: number): number => rules.TEAM_IDS_PER_PLAYER * GlobalData.player.playerId + index,

  getWeatherIcon: (weatherId: number): string => WEATHER[weatherId]?.icon ?? '',
  getWeatherAni: (weatherId: number): string => WEATHER[weatherId]?.ani ?? '',
  getPointTypeName: (type: number): string => (kindOf(type) ? Language[kindOf(type)!.name] : ''),
  getPointTypeColor: (type: number): string => kindOf(type)?.color ?? '',

  getPointIsCity: (a: number, b: number): boolean => point(a) !== undefined && point(a)!.cityId === point(b)?.cityId,
  getCityIcon: (cityId: number): string => PathUtil.getInvestIcon(InvestRefMgr.it.getCityRef(cityId)?.icon ?? ''),
  getCityPointName: (pointId: number): string =>
    `${InvestRefMgr.it.getCityRef(point(pointId)?.cityId ?? 0)?.name ?? ''}${point(pointId)?.name ?? ''}`,
  getOperate: (members: readonly Pick<CmdInvestTeamTalentVO, 'operate'>[]): number =>
    members.reduce((sum, { operate }) => sum + longToNumber(operate), 0),

  teamMinCarryNum: (pointId: number): number => rules.minCarriedMoney(point(pointId)!, days()),
  teamMaxCarryNum: (ids: readonly number[]): number =>
    ids.length > 0 ? rules.maxCarriedMoney(levels(ids), days()) : 0,
  investCostCoin: (pointId: number): number =>
    rules.costPerMinute(point(pointId)!, days(), townConditions(InvestRefMgr.it.getPointCityId(pointId))),
  investOutput: (pointId: number): number =>
    rules.outputPerMinute(point(pointId)!, townConditions(InvestRefMgr.it.getPointCityId(pointId))),

  coinCostEff: (): number => rules.serverAgeCostEffect(days()),
  coinCarryEff: (): number => rules.serverAgeCarryEffect(days()),
  talentLevelEff: (ids: readonly number[]): number => rules.levelCarryEffect(levels(ids)),
  cityTeamCostEff: (cityId: number): number => rules.crowdCostEffect(townConditions(cityId).held),
  cityGuildOutputEff: (cityId: number): number => rules.guildOutputEffect(townConditions(cityId).own),
  weatherCostEff: (cityId: number): number => rules.weatherCostEffect(townConditions(cityId).weather),
  weatherAddEff: (cityId: number): number => rules.weatherOutputEffect(townConditions(cityId).weather),
  blessingAddEff: (cityId: number): number => rules.blessingOutputEffect(townConditions(cityId).blessing),
};
