import { ItemVO } from '#data/item/ItemVO';
import { markup } from '#engine/text/markup';
import { ColorConsts } from '#framework/enums/colours';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { MainlineAutoFightState } from '#framework/enums/mainline';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { showMiddle } from '#kit/list/fitList';
import { UIHelper } from '#kit/UIHelper';
import { MainLineAutoFightAwardViewUI } from '#ui/mainline/MainLineAutoFightAwardView';
import { MainLineAutoFightMgr } from '../MainLineAutoFightMgr';
import { MainlineProxy } from '../MainlineProxy';

const A_ROW = 3;

const { Fail, MoneyNotEnough, Guide, Level, OnGoing } = MainlineAutoFightState;
const REASONS = { [Fail]: 'c43', [MoneyNotEnough]: 'c42', [Guide]: 'c41' } as const;

/** What the story brought while it played by itself, and why it stopped. */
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
    showMiddle(listItem, awards, A_ROW);
    btnOK.label = this.isLevel ? Language.c130 : Language.c129;
    const red = (text: string) => HtmlTextUtil.color(text, ColorConsts.RED);
    const level = MainlineProxy.re.chapterUnlock().ref?.identityId ?? 0;
    const reason = REASONS[MainLineAutoFightMgr.it.autoState as keyof typeof REASONS];
    htmTip.visible = this.isLevel || reason !== undefined;
    htmTip.html = this.isLevel
      ? markup`${Language.c128}${red(StringUtil.format(Language.c127, level))}`
      : markup`${reason ? Language.c62 : ''}${red(reason ? Language[reason] : '')}`;
  }

  protected override onClose(): void {
    MainLineAutoFightMgr.it.clearAwardList();
  }
}

function goOn(): void {
  const auto = MainLineAutoFightMgr.it;
  if (auto.autoFight && !auto.isGuide) auto.autoState = OnGoing;
  UIHelper.showTips(Language.c63);
}
