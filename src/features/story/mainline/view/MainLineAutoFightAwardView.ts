import { ItemVO } from '#data/item/ItemVO';
import { type Markup, markup } from '#engine/text/markup';
import { ColorConsts } from '#framework/enums/colours';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { MainlineAutoFightState } from '#framework/enums/mainline';
import { Language, type TextKey } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { showCentred } from '#kit/list/fitList';
import { UIHelper } from '#kit/UIHelper';
import { MainLineAutoFightAwardViewUI } from '#ui/mainline/MainLineAutoFightAwardView';
import { MainLineAutoFightMgr } from '../MainLineAutoFightMgr';
import { MainlineProxy } from '../MainlineProxy';

const A_ROW = 3;

const { Fail, MoneyNotEnough, Guide, Level } = MainlineAutoFightState;
const REASONS: Partial<Record<MainlineAutoFightState, TextKey>> = {
  [Fail]: 'c43',
  [MoneyNotEnough]: 'c42',
  [Guide]: 'c41',
};

/** Lists the rewards that auto-play has won, and shows why auto-play has stopped. */
export class MainLineAutoFightAwardView extends view(MainLineAutoFightAwardViewUI, eOpenRefId.main) {
  private get isLevel(): boolean {
    return MainLineAutoFightMgr.it.autoState === Level;
  }

  protected override onInitUI(): void {
    const { btnOK, btnCancel } = this.ui;
    btnCancel.clickHandler = () => this.destroy();
    btnOK.clickHandler = () => {
      const { isLevel } = this;
      this.destroy();
      if (isLevel) UIHelper.showItemGetWay(new ItemVO(eCURRENCY_INITIAL_TYPE.RENOWN));
      else goOn();
    };
  }

  protected override updateUI(): void {
    const { listItem, btnOK, htmTip } = this.ui;
    const awards = MainLineAutoFightMgr.it.awardList ?? [];
    if (awards.length === 0) {
      this.destroy();
      return;
    }
    showCentred(listItem, awards, A_ROW);
    btnOK.label = this.isLevel ? Language.c130 : Language.c129;
    const ending = this.isLevel ? requiredLevelText() : stopReasonText();
    htmTip.visible = ending !== null;
    if (ending) htmTip.html = ending;
  }

  protected override onClose(): void {
    MainLineAutoFightMgr.it.clearAwardList();
  }
}

const red = (text: string): Markup => HtmlTextUtil.color(text, ColorConsts.RED);

/** Text that names the player level required for the current chapter. */
function requiredLevelText(): Markup {
  const level = MainlineProxy.re.chapterUnlock().ref?.identityId ?? 0;
  return markup`${Language.c128}${red(StringUtil.format(Language.c127, level))}`;
}

/** Text that explains why auto-play has stopped; null if there was no problem. */
function stopReasonText(): Markup | null {
  const reason = REASONS[MainLineAutoFightMgr.it.autoState];
  return reason ? markup`${Language.c62}${red(Language[reason])}` : null;
}

function goOn(): void {
  const { it } = MainLineAutoFightMgr;
  it.goOn();
  // Resumed auto-play can stop immediately, for example if the player still has too little money.
  if (it.canAutoFight) UIHelper.showTips(Language.c63);
}
