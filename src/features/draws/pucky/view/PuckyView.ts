import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { numberToChinese } from '#framework/util/NumberFormat';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { confirmAction } from '#kit/view/ask';
import { bindLotteryPage, type LotteryPage } from '#kit/view/lotteryPage';
import { pushView } from '#kit/view/tap';
import type { CmdPuckyBox } from '#protocol/net';
import { PuckyViewUI } from '#ui/pucky/PuckyView';
import { type Pucky, PuckyProxy } from '../PuckyProxy';
import { ANY_BOX } from '../PuckyRules';
import type { PuckyBox } from './item/PuckyBoxItem';

const OPENING_MS = 2000;

/** Shows a set of mystery boxes. The next set appears when all boxes are open. */
export class PuckyView extends view(PuckyViewUI, eOpenRefId.Pucky, ActivityRecordPage) {
  protected readonly records = PuckyProxy.re.records;
  private page: LotteryPage | null = null;
  /** Index of the tapped box; -1 after a tap on the button, which opens a random one. */
  private tappedBox = ANY_BOX;
  /**
   * True while a box opens: from the request until the player closes the reward popup. The view shows the same set
   * until then.
   */
  private isOpening = false;

  protected override begin({ activity }: Pucky): void {
    const { ui } = this;
    let opened: readonly CmdPuckyBox[] = [];
    const goOn = (): void => {
      this.isOpening = false;
      this.updateUI();
    };
    this.page = bindLotteryPage(ui, {
      cost: () => [],
      isFree: () => this.canOpen,
      closed: () => this.whyClosed,
      allows: () => {
        // Wait for the server's data before offering a payment: there may be boxes left.
        if (this.records.get()?.isKnown) void this.offer();
        return false;
      },
      send: async () => {
        this.isOpening = true;
        opened = [];
        const answer = await PuckyProxy.re.sendCmdPuckySummonReqMsg(activity.activityId, this.tappedBox);
        opened = answer.opened;
        return answer.won;
      },
      play: () => this.playOpen(opened),
      ended: () => {
        if (opened.length === 0) goOn();
      },
      seen: goOn,
    });
    ui.list.tapHandler = ({ place, prize }: PuckyBox) => {
      if (prize) ItemUtils.showCommonItemDetail(prize);
      else void this.open(place);
    };
    ui.imgReward.clickHandler = () => pushView(ui.imgReward, 'PuckyRewardDialog');
  }

  protected show(pucky: Pucky): void {
    const { ui } = this;
    const { activity, box, count, free, history, round } = pucky;
    ui.lbDesc.text = activity.description;
    const left = free ? Language.y57 : StringUtil.format(Language.y56p, count);
    ui.lbSure.text = this.whyClosed || left;
    if (this.isOpening) return;
    // Update the list of recent wins only after the box is open, because the server announces the player's own win
    // earlier.
    ui.imgRecord.visible = history.length > 0;
    ui.listRecord.array = [...history].reverse();
    ui.lbRound.text = StringUtil.format(Language.y58p, numberToChinese(round));
    ui.list.array = pucky.prizes
      .filter((row) => row.round === round)
      .map((_, place): PuckyBox => ({ place, prize: this.prizeOf(box.get(place)) }));
    this.page?.refresh();
    ui.costOne.visible = this.canOpen;
    RPMgr.setIcon(this.canOpen, ui.btnOne);
  }

  private get canOpen(): boolean {
    const pucky = this.records.get();
    return !!pucky?.isKnown && !this.whyClosed && (pucky.free || pucky.count > 0);
  }

  private get whyClosed(): string {
    if (this.records.get()?.activity.isOver) return Language.p510;
    return this.isEmpty ? Language.boxesOpen : '';
  }

  /**
   * Whether all boxes of the current set are open. Only the last set stays like this: otherwise, the next set begins at
   * once.
   */
  private get isEmpty(): boolean {
    const { box, prizes = [], round } = this.records.get() ?? {};
    return prizes.filter((row) => row.round === round).length === box?.size;
  }

  private prizeOf(box: CmdPuckyBox | undefined): ItemVO | undefined {
    const row = this.records.get()?.prizes.find(({ refId }) => refId === box?.refId);
    return ItemUtils.design2itemList(row?.reward)[0];
  }

  private async open(place: number): Promise<void> {
    // Ignore taps while another box opens.
    if (this.isOpening) return;
    this.tappedBox = place;
    await this.page?.draw(1);
    this.tappedBox = ANY_BOX;
  }

  /** Offers to open the recharge view, because payments bring more boxes. */
  private async offer(): Promise<void> {
    if (await confirmAction(Language.y62)) UIHelper.showRechargeDiamondView(eOpenRefId.diamondsRecharge);
  }

  private playOpen(opened: readonly CmdPuckyBox[]): Promise<void> {
    for (const box of opened) {
      const prize = this.prizeOf(box);
      if (prize) this.ui.list.getCell(box.index)?.playOpen(prize);
    }
    return new Promise((done) => this.ui.timer(OPENING_MS, done));
  }

  protected override onClose(): void {
    void PuckyProxy.re.sendCmdPuckyExitReqMsg();
  }
}
