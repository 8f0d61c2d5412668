import { clock } from '#engine/Clock';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { ERankActivityType } from '#features/contests/rankContest/ContestRules';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { KeyedList } from '#framework/util/KeyedList';
import { PathUtil } from '#framework/util/PathUtil';
import { CmdEnumActivityType } from '#protocol/net';
import { ERollingLabel, MainCityRollingVO } from './MainCityRollingVO';

const CHECK_MS = 5000;

interface ContestType {
  readonly fnId: number;
  readonly label: ERollingLabel;
  /** Name of the activity's design table in which the picture for the contest's page is configured. */
  readonly table: string;
}

const { dyRankActivity, kfChallengeRank } = eOpenRefId;
const { thisServer, crossServer } = ERollingLabel;

const CONTEST_TYPES: Partial<Record<CmdEnumActivityType, ContestType>> = {
  [CmdEnumActivityType.RankActivity]: { fnId: dyRankActivity, label: thisServer, table: 'rankActivityRef' },
  [CmdEnumActivityType.kfRankActivity]: { fnId: kfChallengeRank, label: crossServer, table: 'kfRankActivityRef' },
  [CmdEnumActivityType.kfGuildRankActivity]: {
    fnId: kfChallengeRank,
    label: crossServer,
    table: 'kfGuildRankActivityRef',
  },
};

/** Pages of the main city's banner, which shows the running rank contests in turn. */
export class MainCityRollingProxy extends StateProxy<KeyedList<MainCityRollingVO, string>> {
  static override readonly NAME: string = 'MainCityRollingProxy';
  declare static readonly re: MainCityRollingProxy;

  protected fresh(): KeyedList<MainCityRollingVO, string> {
    return new KeyedList(({ uuid }) => uuid);
  }

  override onRegister(): void {
    AppFacade.it.listen(this, {
      [DynamicActivityNames.ACTIVITY_ALL_REFRESH]: this.refresh,
      [DynamicActivityNames.ACTIVITY_ADD_UPDATE]: (activity) => {
        if (activity.isOpen) this.activityVo2rollingVO(activity);
        else if (this.state.has(activity.activityId)) this.removeRolling(activity.activityId);
      },
      [DynamicActivityNames.ACTIVITY_REMOVE]: ({ activityId }) => this.removeRolling(activityId),
    });
    clock.real.loop(CHECK_MS, this, this.dropEnded);
  }

  /** Pages of the main city's banner for rank contests, sorted by the contests' end, the earliest first. */
  get rollingList(): MainCityRollingVO[] {
    return this.state.all.sort((a, b) => a.endTime - b.endTime || Number(a.uuid) - Number(b.uuid));
  }

  addRolling(page: MainCityRollingVO, notify = true): void {
    this.state.patch([page]);
    if (notify) this.tell();
  }

  removeRolling(uuid: string): void {
    this.state.drop([uuid]);
    this.tell();
  }

  /** Adds the page of a rank contest to the main city's banner. Returns false if the activity has no page. */
  activityVo2rollingVO(activity: DynamicActivityVO, notify = true): boolean {
    const kind = CONTEST_TYPES[activity.activityType];
    if (!kind) return false;
    const { type, resources: picture } = activity.refs[kind.table]?.[0] ?? {};
    if (activity.activityType === CmdEnumActivityType.RankActivity && type === ERankActivityType.type24) return false;
    const skin = picture ? PathUtil.getMainCityChallengeRankBgUrl(String(picture)) : '';
    const { activityId, closeTime, activityName } = activity;
    this.addRolling(new MainCityRollingVO(activityId, kind.fnId, closeTime, skin, kind.label, activityName), notify);
    return true;
  }

  private refresh(): void {
    const activities = Object.keys(CONTEST_TYPES).flatMap((type) =>
      DynamicActivityProxy.re.getActivityVOs(Number(type)),
    );
    for (const activity of activities) this.activityVo2rollingVO(activity, false);
    if (activities.length > 0) this.tell();
  }

  private dropEnded(): void {
    const ended = this.rollingList.filter(({ isEnd }) => isEnd);
    this.state.drop(ended.map(({ uuid }) => uuid));
    if (ended.length > 0) this.tell();
  }

  private tell(): void {
    AppFacade.it.sendNotification(NotifyName.MAIN_CITY_ROLLING);
  }
}
