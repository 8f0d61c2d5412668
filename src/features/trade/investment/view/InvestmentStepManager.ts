import { ItemUtils } from '#data/item/ItemUtils';
import { clock } from '#engine/Clock';
import { tween } from '#engine/Tween';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import type { ProgressBar } from '#engine/ui/ProgressBar';
import { eComicTag, InvestmentColor } from '#framework/enums/investment';
import { singleton } from '#framework/singleton';
import { type AutoPlay, createAutoPlay } from '#kit/view/createAutoPlay';
import type { InvestmentInfoVO } from '../InvestmentInfoVO';
import { InvestmentProxy } from '../InvestmentProxy';
import { type InvestmentStepRef, InvestmentStepRefMgr } from '../InvestmentRefs';
import { countPayments, findComicStep } from '../InvestmentRules';
import { StepItem } from './item/StepItem';

const AUTO_MS = 100;
/** Minimum time in milliseconds between two taps that make a payment. Faster taps are ignored. */
const MIN_TAP_INTERVAL_MS = 100;
const BAR_MS = 200;

interface StepView {
  readonly progressBar: ProgressBar;
  readonly lbBar: Label;
  readonly lbName: Label;
  readonly lbDesc: Label;
  readonly img1: Image;
  readonly img2: Image;
}

/** State of the project whose payment page is open. */
interface Panel {
  project: InvestmentInfoVO;
  readonly isFirst: boolean;
  readonly view: StepView;
  readonly cell: StepItem;
  /** Timer that makes automatic payments. */
  readonly run: AutoPlay;
  /** Number of payments made. */
  clickCount: number;
  /** Whether a payment request is pending, or the comic panel for the payment is still animated. */
  isBusy: boolean;
  tappedAt: number;
}

/** Makes the payments for a project, and shows the comic that illustrates them. */
export class InvestmentStepManager {
  static get it(): InvestmentStepManager {
    return singleton(this);
  }

  private panel: Panel | null = null;

  getStepTotalClickCount = (kind: number): number =>
    countPayments(InvestmentStepRefMgr.it.getInvestmentStepRefById(kind), this.isFirst);

  getStepRef = (kind: number, count: number): InvestmentStepRef | undefined =>
    findComicStep(InvestmentStepRefMgr.it.getInvestmentStepRefById(kind), count, this.isFirst);

  getCurrentStep = (kind: number, count: number): number => this.getStepRef(kind, count)?.comicGrid ?? eComicTag.Out;

  private get isFirst(): boolean {
    return this.panel?.isFirst ?? false;
  }
  private get kind(): number {
    return this.panel?.project.baseInfo.investmentRefId ?? 0;
  }

  /** Prepares the payment page for a project. The caller has to add the returned comic panel to the page. */
  init(project: InvestmentInfoVO, isFirst: boolean, view: StepView): StepItem {
    this.clear();
    const cell = new StepItem();
    const clickCount = project.injectionInfo.injectionTimes;
    const run = createAutoPlay(cell, () => this.pay(), AUTO_MS);
    this.panel = { project, isFirst, view, cell, run, clickCount, isBusy: false, tappedAt: 0 };
    const step = this.getStepRef(this.kind, clickCount);
    Object.assign(cell, { type: this.kind, comic: this.getCurrentStep(this.kind, clickCount) });
    cell.setDesc(step?.process ?? 0);
    view.progressBar.value = clickCount / this.getStepTotalClickCount(this.kind);
    this.showProgress();
    return cell;
  }

  /** Updates the progress bar and texts after a payment. */
  updateInfo(project: InvestmentInfoVO): void {
    const { panel } = this;
    const { injectionTimes } = project.injectionInfo;
    if (!panel || injectionTimes === 0) return;
    panel.project = project;
    tween(panel.view.progressBar, { value: injectionTimes / this.getStepTotalClickCount(this.kind) }, BAR_MS, {
      replace: true,
    });
    this.showProgress();
  }

  private showProgress(): void {
    const { view, project } = this.panel!;
    const { ref, investmentOrder: order } = project.baseInfo;
    const { injectionTimes } = project.injectionInfo;
    view.lbBar.text = `${Math.round((injectionTimes / this.getStepTotalClickCount(this.kind)) * 100)}%`;
    view.lbName.text = ref?.name ?? '';
    view.lbName.color = InvestmentColor[order] ?? '';
    view.lbDesc.text = this.getStepRef(this.kind, injectionTimes)?.tip ?? '';
    for (const ribbon of [view.img1, view.img2]) {
      ribbon.skin = `ui/noCompress/common/giantshop_img_quality_0${5 - order}.png`;
    }
  }

  clear(): void {
    this.panel?.run.stop();
    this.panel?.cell.destroy();
    this.panel = null;
  }

  /** Whether all payments were made. */
  canInvestmentEnd(): boolean {
    const { panel } = this;
    return panel !== null && panel.clickCount >= this.getStepTotalClickCount(this.kind);
  }

  async handleInvestmentEnd(): Promise<void> {
    const { panel } = this;
    if (!panel || panel.isBusy) return;
    panel.run.stop();
    panel.isBusy = true;
    try {
      await InvestmentProxy.re.sendInvestmentEnd(panel.project.uniqueId);
    } finally {
      panel.isBusy = false;
    }
  }

  /** Handles a tap: makes one payment, or finishes a project that is fully paid. */
  async onStageClick(): Promise<void> {
    const { panel } = this;
    if (!panel || clock.now < panel.tappedAt + MIN_TAP_INTERVAL_MS) return;
    panel.tappedAt = clock.now;
    if (this.canInvestmentEnd()) await this.handleInvestmentEnd();
    else await this.pay();
  }

  /** Makes one payment. Returns false if automatic payments have to stop. */
  private async pay(): Promise<boolean> {
    const { panel } = this;
    if (!panel || this.canInvestmentEnd()) return false;
    // Return true to try again later: automatic payments may start while a payment by tap is still being sent.
    if (panel.isBusy) return true;
    const cost = panel.project.baseInfo.onceCost;
    if (cost.getBagCount() < cost.count) {
      ItemUtils.moneyNotEnough();
      return false;
    }
    panel.isBusy = true;
    let isOver = false;
    try {
      await InvestmentProxy.re.sendInvestmentInjection(panel.project.uniqueId);
      isOver = await this.turnPage(panel);
    } finally {
      panel.isBusy = false;
    }
    // Stop if the payment page was closed during the request.
    if (panel !== this.panel) return false;
    if (isOver) await this.handleInvestmentEnd();
    return !this.canInvestmentEnd();
  }

  /**
   * Shows the comic panel for the latest payment. Returns true if the project is fully paid, after the panel's
   * animation has ended. For a panel that takes several payments, always returns false immediately.
   */
  private async turnPage(panel: Panel): Promise<boolean> {
    if (panel !== this.panel) return false;
    const step = this.getStepRef(this.kind, ++panel.clickCount);
    if (!step) return false;
    panel.cell.comic = step.comicGrid;
    const played = panel.cell.play(step.process);
    if ((panel.isFirst ? step.firstClickCount : step.clickCount) > 1) return false;
    await played;
    return panel === this.panel && this.canInvestmentEnd();
  }

  get isAutomatic(): boolean {
    return this.panel?.run.isRunning ?? false;
  }

  async sendAuto(isOn: boolean): Promise<void> {
    if (this.panel) await InvestmentProxy.re.sendInvestmentAutoFlag(this.panel.project.uniqueId, isOn);
  }

  /** Starts or stops automatic payments. Called after the server has confirmed the change. */
  handlerAuto(isOn: boolean): void {
    if (isOn) this.panel?.run.start();
    else this.panel?.run.stop();
  }
}
