import { Minute } from '#framework/constants';
import { BaseVO } from '#framework/util/BaseVO';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdInvestCityVO } from '#protocol/net';
import type { InvestPointInfoVO } from './InvestPointInfoVO';
import { InvestProxy } from './InvestProxy';
import { InvestRefMgr } from './InvestRefMgr';

/** State of a town in the guild war: its weather, and whether the blessing (a bonus on output) is active. */
export class InvestCityInfoVO extends BaseVO {
  cityId = 0;
  weatherId = 0;
  weatherStartTime = 0;
  blessing = false;

  setData(record: CmdInvestCityVO): void {
    this.copySrc(record);
    this.weatherStartTime = longToNumber(record.weatherStartTime);
  }

  getCityRef = () => InvestRefMgr.it.getCityRef(this.cityId);
  getWeatherRef = () => InvestRefMgr.it.getWeatherRef(this.weatherId);

  /** Map points in this town that the server has sent so far. */
  getPoints = (): InvestPointInfoVO[] =>
    InvestRefMgr.it.getPointRefByCityId(this.cityId).flatMap(({ refId }) => InvestProxy.re.getPointInfoVO(refId) ?? []);

  /**
   * Three lists of occupied map points in this town: those of the player, those of the player's guild (including the
   * player), and all.
   */
  getPointsArr(): readonly [mine: InvestPointInfoVO[], guild: InvestPointInfoVO[], all: InvestPointInfoVO[]] {
    const all = this.getPoints().filter(({ playerInfo }) => playerInfo);
    const guild = all.filter(({ isOfGuild }) => isOfGuild);
    return [guild.filter(({ isMine }) => isMine), guild, all];
  }

  getPointsByType = (type: number): InvestPointInfoVO[] =>
    this.getPointsArr()[2].filter((point) => point.getPointRef()?.type === type);

  /** Server time in milliseconds at which the current weather ends; 0 if no weather is active. */
  get weatherEnd(): number {
    const { duration = 0 } = this.getWeatherRef() ?? {};
    return this.weatherId ? this.weatherStartTime + duration * Minute : 0;
  }

  isWeather = (): boolean => this.weatherEnd > TimerUtils.serverTime;
}
