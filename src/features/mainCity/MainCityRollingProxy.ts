import { clock } from '#engine/Clock';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { PathUtil } from '#framework/util/PathUtil';
import { CmdEnumActivityType } from '#protocol/net';
import { DynamicActivityNames } from '../activity/DynamicActivityNames';
import { DynamicActivityProxy, type DynamicActivityVO } from '../activity/DynamicActivityProxy';
import { ERollingLabel, MainCityRollingVO } from './MainCityRollingVO';

const CHECK_MS = 5000;

interface Kind {
  readonly fnId: number;
  readonly label: ERollingLabel;
  /** The activity's own table that names the picture. */
  readonly table: string;
}

const { dyRankActivity, kfChallengeRank } = eOpenRefId;
const { thisServer, crossServer } = ERollingLabel;

const KINDS: Partial<Record<CmdEnumActivityType, Kind>> = {
  [CmdEnumActivityType.RankActivity]: { fnId: dyRankActivity, label: thisServer, table: 'rankActivityRef' },
  [CmdEnumActivityType.kfRankActivity]: { fnId: kfChallengeRank, label: crossServer, table: 'kfRankActivityRef' },
  [CmdEnumActivityType.kfGuildRankActivity]: {
    fnId: kfChallengeRank,
    label: crossServer,
    table: 'kfGuildRankActivityRef',
  },
};

/** The pages of the main city's banner: the rank contests that run now. */
export class MainCityRollingProxy extends BaseProxy {
  static override readonly NAME: string = 'MainCityRollingProxy';

  static get re(): MainCityRollingProxy {
    return proxyOf(this);
  }

  private readonly pages = new Map<number, MainCityRollingVO>();

  override onRegister(): void {
    const { ED } = EventCenter;
    ED.on(DynamicActivityNames.ACTIVITY_ALL_REFRESH, this, this.refresh);
    ED.on(DynamicActivityNames.ACTIVITY_ADD_UPDATE, this, this.activityVo2rollingVO);
    ED.on(DynamicActivityNames.ACTIVITY_REMOVE, this, ({ activityId }: DynamicActivityVO) =>
      this.removeRolling(activityId),
    );
    clock.real.loop(CHECK_MS, this, this.dropEnded);
  }

  override clear(): void {
    this.pages.clear();
  }

  /** Those that end first come first. */
  get rollingList(): MainCityRollingVO[] {
    return [...this.pages.values()].sort((a, b) => a.endTime - b.endTime || a.uuid - b.uuid);
  }

  addRolling(page: MainCityRollingVO, notify = true): void {
    this.pages.set(page.uuid, page);
    if (notify) this.tell();
  }

  removeRolling(uuid: number): void {
    this.pages.delete(uuid);
    this.tell();
  }

  /** Only contests have a page. */
  activityVo2rollingVO(activity: DynamicActivityVO, notify = true): boolean {
    const kind = KINDS[activity.activityType];
    if (!kind) return false;
    const picture = activity.refs[kind.table]?.[0]?.resources;
    const skin = picture ? PathUtil.getMainCityChallengeRankBgUrl(String(picture)) : '';
    const { activityId, closeTime } = activity;
    this.addRolling(new MainCityRollingVO(activityId, kind.fnId, closeTime, skin, kind.label), notify);
    return true;
  }

  private refresh(): void {
    const activities = Object.keys(KINDS).flatMap((type) => DynamicActivityProxy.re.getActivityVOs(Number(type)));
    for (const activity of activities) this.activityVo2rollingVO(activity, false);
    if (activities.length > 0) this.tell();
  }

  private dropEnded(): void {
    const ended = this.rollingList.filter(({ isEnd }) => isEnd);
    for (const { uuid } of ended) this.pages.delete(uuid);
    if (ended.length > 0) this.tell();
  }

  private tell(): void {
    AppFacade.it.sendNotification(NotifyName.MAIN_CITY_ROLLING);
  }
}
