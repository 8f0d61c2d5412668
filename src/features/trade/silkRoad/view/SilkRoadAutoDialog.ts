import { ItemVO } from '#data/item/ItemVO';
import { ease } from '#engine/ease';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { type AutoPlay, createAutoPlay } from '#kit/view/createAutoPlay';
import { SilkRoadAutoDialogUI } from '#ui/silkRoad/SilkRoadAutoDialog';
import { SilkRoadProxy } from '../SilkRoadProxy';
import { SilkRoadUtil } from '../SilkRoadUtil';
import { eAutoTradeEnd } from './item/SilkRoadAutoEndItem';
import type { AutoTradeEntry } from './item/SilkRoadAutoRow';

const { SILK_ROAD_COIN, SILK_ROAD_COIN1 } = eCURRENCY_INITIAL_TYPE;
const PAUSE_MS = 1000;
const [SLIDE_MS, LATE_MS, SLIDE_FROM, SCROLL_MS] = [300, 150, 633, 100];
const [STEP_HEIGHT, END_HEIGHT] = [262, 64];

/** Automatic trade: the caravan goes from town to town until its energy is used up or the player stops it. */
export class SilkRoadAutoDialog extends view(SilkRoadAutoDialogUI, eOpenRefId.SilkRoadAuto) {
  private readonly firstCity = SilkRoadProxy.re.getCurCity();
  private entries: readonly AutoTradeEntry[] = [];
  private money = 0;
  private coins = 0;
  /** Whether the next step trades in the current town instead of travelling first. Only true for the first step. */
  private isLocal = true;
  private run!: AutoPlay;

  protected override onInitUI(): void {
    const { ui } = this;
    this.run = createAutoPlay(ui, () => this.step(), PAUSE_MS);
    ui.imgGet1.skin = new ItemVO(SILK_ROAD_COIN1).getItemIcon();
    ui.imgGet2.skin = new ItemVO(SILK_ROAD_COIN).getItemIcon();
    ui.panel.enableAutoCellSize((entry: AutoTradeEntry) => ('end' in entry ? END_HEIGHT : STEP_HEIGHT));
    ui.btnStart.clickHandler = () => {
      ui.imgBg.visible = false;
      ui.btn.visible = true;
      this.start();
    };
    ui.btn.clickHandler = () => this.turn();
    ui.btnBuy.clickHandler = () => SilkRoadUtil.refill();
    this.showTotals();
  }

  private start(): void {
    this.ui.btn.label = Language.c33;
    this.run.start();
  }

  private turn(): void {
    if (this.run.isRunning) this.end(eAutoTradeEnd.player);
    else if (SilkRoadUtil.canMove()) this.start();
    else {
      this.end(eAutoTradeEnd.energy);
      UIHelper.showTips(Language.w268);
      SilkRoadUtil.refill();
    }
  }

  private end(reason: eAutoTradeEnd): void {
    this.run.stop();
    this.ui.btn.label = Language.c129;
    this.add([{ end: reason }]);
  }

  /**
   * Travels to the next town and trades there. The first step trades in the current town, without travelling. Returns
   * false when the automatic trade has ended.
   */
  private async step(): Promise<boolean> {
    if (!SilkRoadUtil.canMove()) {
      this.end(eAutoTradeEnd.energy);
      return false;
    }
    let isDone = false;
    try {
      const { results } = await SilkRoadProxy.re.sendSilkRoadOneKeyDeal(this.isLocal);
      isDone = true;
      this.isLocal = false;
      if (this.ui.destroyed) return false;
      for (const { sale } of results) {
        this.money += longToNumber(sale?.saleReward);
        this.coins += longToNumber(sale?.rewardSilkCoin);
      }
      this.showTotals();
      this.add(results.map((result) => ({ result, firstCity: this.firstCity })));
      return true;
    } finally {
      if (!isDone && !this.ui.destroyed && this.run.isRunning) this.end(eAutoTradeEnd.refused);
    }
  }

  private showTotals(): void {
    this.ui.lbGet1.text = MathUtil.brief(this.money);
    this.ui.lbGet2.text = MathUtil.brief(this.coins);
  }

  /** Appends entries to the list of results. They slide in one after another. */
  private add(news: readonly AutoTradeEntry[]): void {
    const { panel } = this.ui;
    const before = this.entries.length;
    this.entries = [...this.entries, ...news];
    panel.array = this.entries;
    panel.tweenTo(this.entries.length - 1, SCROLL_MS);
    for (let i = 1; i <= news.length; i++) {
      panel.getCell(before + i - 1)?.sway.from({ x: SLIDE_FROM }, SLIDE_MS * i, ease.quadOut, LATE_MS * i);
    }
  }
}
