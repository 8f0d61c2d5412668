import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { BaseTabMediator } from '#framework/view/BaseTabMediator';
import { view } from '#framework/view/view';
import { bindRankPage, type RankingData, type RankingRow, type RankingTab } from '#kit/view/bindRankPage';
import { submit } from '#kit/view/tap';
import { viewCloser } from '#kit/view/viewCloser';
import { CmdCode } from '#protocol/codes';
import { CmdRankType } from '#protocol/net';
import { RankDialogUI } from '#ui/rank/RankDialog';
import { rankCtrl } from '../badges';
import type { CommonMyRankVO } from '../CommonRankVO';
import { RankProxy } from '../RankProxy';
import { RankUtils } from '../RankUtils';
import { labelledRankRow, ownLabelledRankRow } from './ranked';

/** Rankings of the player's server, with the leaders' outfits. The player can thank each leader once a day. */
export class RankDialog extends view(RankDialogUI, eOpenRefId.rank, BaseTabMediator)<number | undefined> {
  private kind = 0;
  private reload: () => Promise<void> = async () => {};

  // Properties and methods that `RankKfDialog` overrides for cross-server rankings

  protected readonly tabIndex: number = 0;
  protected boards = () => RankUtils.getRnkSort(undefined, CmdRankType.popularity);
  protected own = (kind: number): CommonMyRankVO | null => RankProxy.re.myRankVO(kind);
  protected worship = (kind: number): Promise<unknown> => RankProxy.re.sendRankDailyReward(kind);

  protected async load(kind: number): Promise<RankingData> {
    await RankProxy.re.sendRankInfo(kind);
    return {
      rows: RankProxy.re.rankList(kind).map((row) => labelledRankRow(row)),
      own: ownLabelledRankRow(this.own(kind)),
    };
  }

  protected override listens(): EventHandlers {
    const { RankDailyReward, RankDailyRewardInfo, RemoteSystemRankDailyReward } = CmdCode;
    return {
      ...onAny([RankDailyReward, RemoteSystemRankDailyReward], this.showWorship),
      // Reload when a new day begins: the player can thank the leaders again.
      ...onAny([RankDailyRewardInfo, CmdCode.RemoteSystemRankDailyRewardInfo], () => this.reload()),
    };
  }

  protected override onInitUI(): void {
    const { btnBack, btnVehicle, btnWorship, imgTips, listRank } = this.ui;
    btnBack.on('click', this, viewCloser('RankMain'));
    btnWorship.clickHandler = () => submit(btnWorship, () => this.worship(this.kind));
    btnVehicle.on('click', this, () => {
      const { playerId = 0 } = listRank.selectedItem as RankingRow;
      void submit(btnVehicle, () => RankProxy.re.sendRankVehicleInfo(playerId));
    });
    listRank.on('change', this, () => this.showWorship());
    const kinds = this.boards().map(({ refId, name }): RankingTab => {
      const load = (): Promise<RankingData> => {
        this.kind = refId;
        // Disabled until the ranking is loaded.
        btnWorship.disabled = true;
        imgTips.visible = false;
        return this.load(refId);
      };
      return { label: name, badge: rankCtrl.path(this.tabIndex, refId), load };
    });
    const first = this.boards().findIndex(({ refId }) => refId === this.args);
    this.reload = bindRankPage(this.ui, kinds, Math.max(0, first));
  }

  /** Updates the buttons for the selected player. Only the leader can be thanked. */
  private showWorship(): void {
    const { btnVehicle, btnWorship, imgTips, listRank } = this.ui;
    const isWaiting = this.own(this.kind)?.dailyReward ?? false;
    btnWorship.visible = (listRank.selectedItem?.place ?? 1) === 1;
    btnWorship.disabled = !isWaiting;
    imgTips.visible = isWaiting;
    btnVehicle.visible = this.kind === CmdRankType.vehicleScore && listRank.selectedItem !== null;
  }

  /** Stops showing the selected player's outfits in turn while the tab is hidden. */
  override byBeforeTabChanged(): void {
    void this.ui.boxClothes.show(null);
  }

  override onReuse(): void {
    void this.reload();
  }
}
