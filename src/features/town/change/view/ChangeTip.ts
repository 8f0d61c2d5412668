import { clock } from '#engine/Clock';
import { Second } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { ChangeTipUI } from '#ui/change/ChangeTip';
import { ChangeProxy, type RankTip } from '../ChangeProxy';
import { findRankTipContest, type RankTipContest } from '../contestFinders';

const VISIBLE_MS = 10 * Second;

/**
 * Banner in the main city with a tip about the player's rank in a contest: a lost rank, or the points missing for the
 * next reward. Shows one tip at a time.
 */
export class ChangeTip extends ChangeTipUI {
  /** Whether the rank tip may be shown now. Set by `MainCityView`. */
  isCalm = (): boolean => true;
  private target: RankTipContest | undefined;

  constructor() {
    super();
    this.btnClose.on('click', this, this.close);
    this.lblGo.on('click', this, () => {
      const { target } = this;
      this.hide();
      target?.open();
    });
    AppFacade.it.listen(this, { [NotifyName.ChangeRankTip]: this.update });
  }

  /** Continues to show rank tips when the player returns to the main city. */
  resume(): void {
    const { re } = ChangeProxy;
    this.visible = this.isCalm() && re.isShowTip;
    if (!re.isShowTip) re.showRankTip();
  }

  update(): void {
    if (gameHooks.functionClosed(eOpenRefId.rankActivityBanner) || !this.isCalm()) return;
    const { re } = ChangeProxy;
    let tip = re.getRankInfo();
    // Skip tips about contests that have ended.
    while (tip && !findRankTipContest(tip[1])) tip = re.getRankInfo();
    if (tip) this.show(tip, findRankTipContest(tip[1])!);
  }

  private show([isNext, , before, place]: RankTip, target: RankTipContest): void {
    this.target = target;
    this.html.html = HtmlTextUtil.format(
      isNext ? Language.w168 : Language.w167,
      target.name,
      MathUtil.brief(before),
      place,
      isNext ? target.title : '',
    );
    ChangeProxy.re.isShowTip = true;
    this.visible = true;
    clock.once(VISIBLE_MS, this, this.close);
  }

  private hide(): void {
    ChangeProxy.re.isShowTip = false;
    this.visible = false;
    clock.clear(this, this.close);
  }

  private close(): void {
    this.hide();
    ChangeProxy.re.showRankTip();
  }

  protected override onDestroy(): void {
    clock.clearAll(this);
    ChangeProxy.re.isShowTip = false;
  }
}
