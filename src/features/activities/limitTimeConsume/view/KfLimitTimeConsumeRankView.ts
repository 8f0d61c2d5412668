import type { ItemVO } from '#data/item/ItemVO';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { onActivityChange } from '#features/activities/activity/view/bindActivity';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import type { EventHandlers } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { KfLimitTimeConsumeRankViewUI } from '#ui/limitTimeConsume/KfLimitTimeConsumeRankView';
import type { ConsumeContestApi } from '../ConsumeContest';
import { KfLimitRankProxy } from '../KfLimitRankProxy';
import { bindContestButtons, showContestBadges } from './doors';
import { LimitTimeConsumeRankView } from './LimitTimeConsumeRankView';

const { KF_LIMIT_CONSUME_RANK_TEN } = TEMP_DATA_KEY;
const AT_ONCE = 10;

/** Player and server rankings of a cross-server contest. The player can also use items here to gain score. */
export class KfLimitTimeConsumeRankView extends view(KfLimitTimeConsumeRankViewUI, 0, LimitTimeConsumeRankView)<
  readonly [activityId: string, itemId?: number, board?: number]
> {
  protected override get contests(): ConsumeContestApi {
    return KfLimitRankProxy.re.contests;
  }

  private get isTen(): boolean {
    return !!PlayerProxy.re.getTempData(KF_LIMIT_CONSUME_RANK_TEN);
  }

  protected override listens(): EventHandlers {
    return { ...onActivityChange(this.updateUI), [CmdCode.PlayerGetTempData]: () => this.ui.btnAuto.refresh() };
  }

  protected override onInitUI(): void {
    super.onInitUI();
    const { btnAuto, btnServer, list } = this.ui;
    bindContestButtons(this.ui, this.contests, this.args[0], this.take);
    btnAuto.bind({
      get: () => this.isTen,
      set: (isOn) => PlayerProxy.re.sendPlayerSaveTempData(KF_LIMIT_CONSUME_RANK_TEN, isOn ? 'true' : ''),
    });
    void PlayerProxy.re.sendPlayerGetTempData(KF_LIMIT_CONSUME_RANK_TEN);
    btnServer.on('click', this, () => {
      const { serverId } = list.selectedItem ?? {};
      if (serverId) pushView(btnServer, 'KfLimitTimeConsumeServerListDialog', [this.args[0], serverId]);
    });
  }

  protected override updateUI(): void {
    super.updateUI();
    if (this.contest) showContestBadges(this.ui, this.contest);
  }

  protected override howMany({ count }: ItemVO): number {
    return this.isTen ? Math.min(count, AT_ONCE) : 1;
  }
}
