import { ease } from '#engine/ease';
import type { Node } from '#engine/Node';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { type AutoPlay, createAutoPlay } from '#kit/view/createAutoPlay';
import { CmdCode } from '#protocol/codes';
import { type CmdInvestmentQuickResult, CmdInvestmentQuickResultType } from '#protocol/net';
import { InvestmentAutoSettleUI } from '#ui/investment/InvestmentAutoSettle';
import { InvestmentProxy } from '../InvestmentProxy';
import { checkAutoInvestment } from '../means';
import { showProjectCardCount } from './cards';

const PAUSE_MS = 800;
const SLIDE_MS = 300;
const LATE_MS = 100;
const SLIDE_FROM = 120;

const { Quick_Result_Type_Success, Quick_Result_Type_Not_Project, Quick_Result_Type_Success_Coop } =
  CmdInvestmentQuickResultType;
const GO_ON = [Quick_Result_Type_Success, Quick_Result_Type_Not_Project, Quick_Result_Type_Success_Coop];

/** Runs the automatic investment until a resource is missing or the player stops, and lists the results. */
export class InvestmentAutoSettle extends view(InvestmentAutoSettleUI) {
  private results: readonly CmdInvestmentQuickResult[] = [];
  /** Number of list rows whose slide-in animation has already been played. */
  private seen = 0;
  private run!: AutoPlay;

  protected override listens(): EventHandlers {
    return { [CmdCode.ItemBc]: () => showProjectCardCount(this.ui) };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    this.run = createAutoPlay(ui, () => this.settle(), PAUSE_MS);
    ui.list.renderHandler = (row: Node, index: number) => {
      if (index < this.seen) return;
      this.seen = index + 1;
      row.sway.from({ x: SLIDE_FROM }, SLIDE_MS, ease.quadOut, LATE_MS);
    };
    ui.btnAction.clickHandler = () => this.turn();
    ui.btnSetting.clickHandler = () => this.leave(Language.m231, () => ViewMgr.it.push('InvestmentAutoSetting'));
    ui.boxClose.clickHandler = () => this.leave(Language.m230);
    showProjectCardCount(ui);
    this.start();
  }

  private start(): void {
    this.run.start();
    this.ui.btnAction.label = Language.m229;
  }

  private stop(): void {
    this.run.stop();
    if (!this.ui.destroyed) this.ui.btnAction.label = Language.m228;
  }

  private turn(): void {
    if (this.run.isRunning) this.stop();
    else if (this.canGoOn) this.start();
  }

  private get canGoOn(): boolean {
    const config = InvestmentProxy.re.getQuickConfig();
    return config !== null && checkAutoInvestment(config);
  }

  /** Closes the dialog. Asks for a confirmation first if the automatic investment is still running. */
  private leave(question: string, then?: () => void): void {
    const go = (): void => {
      this.stop();
      then?.();
      this.destroy();
    };
    if (this.run.isRunning) UIHelper.showConfirmView(question, go);
    else go();
  }

  /** Tries to complete one project. Returns false if the automatic investment has to stop. */
  private async settle(): Promise<boolean> {
    let goesOn = false;
    try {
      const news = await InvestmentProxy.re.sendInvestmentQuickStart();
      if (this.ui.destroyed) return false;
      this.show(news);
      const last = news.at(-1);
      // Evaluate `canGoOn` before the result type: this getter shows a hint if a resource is missing.
      goesOn = last !== undefined && this.canGoOn && GO_ON.includes(last.resultType);
    } finally {
      if (!goesOn) this.stop();
    }
    return goesOn;
  }

  private show(news: readonly CmdInvestmentQuickResult[]): void {
    const { list } = this.ui;
    this.results = [...this.results, ...news];
    list.array = this.results.map((result, index) => ({ result, index }));
    list.scrollTo(this.results.length - 1);
  }
}
