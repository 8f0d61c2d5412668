import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type Listens, on } from '#framework/facade/Bodies';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { activityPage } from '#kit/activity/BaseActivityMediator';
import { daysOf } from '#kit/activity/daysOf';
import { open } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { SevenHappyDialogUI } from '#ui/sevenHappy/SevenHappyDialog';
import { activityView } from '../../activity/view/activityView';
import { type DayPage, dayPages } from '../../activity/view/dayPages';
import type { CarnivalCharge } from '../CarnivalRules';
import { type Carnival, SevenHappyProxy } from '../SevenHappyProxy';
import { chargeClaim, isOver, leftOf, packOf, stateOf, todayIn } from './carnivalRows';

const { SevenHappy } = CmdEnumActivityType;
const DAYS = 7;
/** The two kinds of tasks. */
const KINDS = [2, 3];
const ORDER = ['ready', 'open', 'done', 'missed'];

/** The carnival: each day has a page of gifts, two of tasks and one of goods. */
export class SevenHappyDialog extends activityPage(SevenHappyDialogUI, SevenHappy, eOpenRefId.sevenHappy) {
  private refresh = (): void => {};
  private banners: readonly string[] = [];

  protected override listens(): Listens {
    const { SevenHappyInfo, SevenHappyTaskUpdateBc, SevenHappyChargeUpdateBc, ItemBc } = CmdCode;
    const { SevenHappyTakeChargeReward, SevenHappyTakeTaskReward, SevenHappyBuyShopItem } = CmdCode;
    return {
      ...on([SevenHappyInfo, SevenHappyTaskUpdateBc, SevenHappyChargeUpdateBc, ItemBc], this.updateUI),
      ...on([SevenHappyTakeChargeReward, SevenHappyTakeTaskReward, SevenHappyBuyShopItem], this.updateUI),
    };
  }

  protected override onInitUI(): void {
    const activity = activityView(this, SevenHappy);
    if (!activity) return;
    const { btnChange, lbStartDay, listDay, listTag } = this.ui;
    const { records, sendCmdSevenHappyInfoReqMsg } = SevenHappyProxy.re;
    const [gifts = '', tasks = gifts] = activity.icon.split(',');
    this.banners = [gifts, tasks, tasks, gifts];
    this.setTitle(activity.title);
    lbStartDay.text = daysOf(activity.startTime, activity.endTime);
    btnChange.clickHandler = () => open(btnChange, 'SevenHappyChangeDialog');
    this.refresh = dayPages(listDay, listTag, {
      count: DAYS,
      today: () => todayIn(records.get()!),
      pages: (day) => this.pages(records.get()!, day),
      refuse: () => gameHooks.showTips(Language.dayToCome),
      areAlike: true,
    });
    void sendCmdSevenHappyInfoReqMsg(activity.activityId);
  }

  /** After whatever may have changed, and with a new day. */
  protected override updateUI(): void {
    if (SevenHappyProxy.re.records.get()?.isKnown) this.refresh();
  }

  private pages(record: Carnival, day: number): DayPage[] {
    const ofDay = <R extends { readonly days: number }>(rows: readonly R[]): R[] =>
      rows.filter(({ days }) => days === day);
    const charges = ofDay(record.charges);
    const goods = ofDay(record.goods);
    const states = charges.map((row) => stateOf(record, row));
    const pages = [
      {
        name: charges[0]?.typeName ?? '',
        isReady: states.includes('ready'),
        isDone: states.every((state) => state === 'done'),
        show: () => this.showCharges(record, charges),
      },
      ...KINDS.map((kind, index) => {
        const tasks = ofDay(record.tasks).filter(({ type }) => type === kind);
        return {
          name: tasks[0]?.typeName ?? '',
          isReady: record.done.isReady(tasks),
          isDone: record.done.isDone(tasks),
          show: () => this.showTasks(record, tasks, index),
        };
      }),
      {
        name: goods[0]?.typeName ?? '',
        isReady: false,
        isDone: goods.every((one) => leftOf(record, one) === 0),
        show: () => {
          const packs = goods.map((one) => packOf(record, one));
          this.ui.viewShop.list.array = packs.sort((a, b) => Number(a.left === 0) - Number(b.left === 0));
        },
      },
    ];
    return pages.map((page, index) => ({ ...page, show: () => this.turnTo(index, page.show) }));
  }

  private turnTo(page: number, show: () => void): void {
    this.ui.viewStack.selectedIndex = page;
    this.ui.imgBanner.skin = `ui/sevenHappy/banner${this.banners[page]}.png`;
    show();
  }

  private showCharges(record: Carnival, charges: readonly CarnivalCharge[]): void {
    const { gift, list } = this.ui.viewWelfare;
    const rank = (row: CarnivalCharge): number => ORDER.indexOf(stateOf(record, row));
    const free = charges.find(({ targetCharge }) => targetCharge === 0);
    const paid = charges.filter((row) => row !== free).sort((a, b) => rank(a) - rank(b));
    list.array = paid.map((row) => chargeClaim(record, row));
    gift.visible = !!free;
    if (free) gift.dataSource = chargeClaim(record, free);
  }

  private showTasks(record: Carnival, tasks: Carnival['tasks'], index: number): void {
    const { viewTask1, viewTask2 } = this.ui;
    const { imgProgress, lbProgress, list } = index === 0 ? viewTask1 : viewTask2;
    const { activityId } = record.activity;
    const take = (id: number) => SevenHappyProxy.re.sendCmdSevenHappyTakeTaskRewardReqMsg(activityId, id);
    list.array = record.done.claims(tasks, isOver(record), take);
    imgProgress.value = tasks.filter((task) => record.done.isDone([task])).length / Math.max(1, tasks.length);
    lbProgress.text = `${Math.floor(imgProgress.value * 100)}%`;
  }
}
