import { CGuideUid } from '#framework/enums/guide';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { DressCollocationTipsVIewUI } from '#ui/dress/DressCollocationTipsVIew';
import { DressProxy } from '../DressProxy';
import { ClothingStageRefMgr } from '../DressRefs';
import { parseIds } from '../DressRules';
import { DressUtil } from '../DressUtil';
import { type DressCollocationTipsItem, TipState } from './item/DressCollocationTipsItem';

type Args = readonly [
  stage: number | undefined,
  inContest: boolean,
  styles?: string,
  labels?: string,
  clothes?: string,
];

/** X position of the text next to a single occasion, in pixels. Each further occasion moves the text by `LABEL`. */
const [AFTER_ONE, LABEL] = [260, 93] as const;

/** Lists the clothes that a contest asks for, and clothes in the shop that would score higher. */
export class DressCollocationTipsVIew extends view(DressCollocationTipsVIewUI)<Args> {
  private tab = 0;

  protected override listens(): EventHandlers {
    return onAny([CmdCode.ItemBc, NotifyName.DRESS_SUIT_ON_REFRESH], () => this.ui.list.refresh());
  }

  protected override onInitUI(): void {
    const { btn1, btn2, list } = this.ui;
    btn1.clickHandler = () => this.select(0);
    btn2.clickHandler = () => this.select(1);
    list.renderHandler = (cell: DressCollocationTipsItem) => cell.setData(this.args[1]);
  }

  /** The tutorial (guide) points only at pieces that the player owns and can put on. */
  override collectGuideNode(): void {
    const { ui } = this;
    const { uid131, uid132, uid133, uid134, uid135 } = CGuideUid;
    for (const [index, id] of [uid131, uid132, uid133, uid134].entries()) {
      this.setGuideUI(id, () => {
        if (index >= 2) ui.list.scrollTo(index);
        const cell = ui.list.getCell(index);
        return cell?.getButtonState() === TipState.Owned ? cell.btnAction : null;
      });
    }
    this.setGuideUI(uid135, ui.btnClose);
  }

  private get wishes(): readonly [styles: string, labels: string, clothes: string] {
    const [stage, , styles = '', labels = '', clothes = ''] = this.args;
    if (!stage) return [styles, labels, clothes];
    const row = ClothingStageRefMgr.it.getClothingStageRefById(stage);
    return [row.suggestStyleRefIds, row.suggestLabelRefIds, row.suggestClothingRefIds];
  }

  protected override updateUI(): void {
    const { ui } = this;
    const [styles, labels] = this.wishes;
    const tags = DressUtil.getLabelRefById(labels);
    ui.listStyle.array = DressUtil.getStyleRefById(styles);
    ui.listTag.array = tags;
    ui.boxTag.visible = tags.length > 0;
    ui.lbDesc.visible = tags.length === 0;
    ui.lbDesc2.x = AFTER_ONE + LABEL * Math.max(0, tags.length - 1);
    // Hide the tab with better clothes from the shop if there is no contest stage to score the clothes for.
    ui.btn2.visible = !!this.args[0];
    this.select(this.tab);
    this.isGuideReady = true;
  }

  private select(tab: number): void {
    const { ui } = this;
    const [, , clothes] = this.wishes;
    const pieces = tab === 0 ? DressUtil.getClothesRefById(parseIds(clothes)) : DressProxy.re.getBestList()[1];
    this.tab = tab;
    for (const [index, button] of [ui.btn1, ui.btn2].entries()) button.selected = index === tab;
    ui.btnAll.visible = false;
    ui.list.array = pieces;
    ui.imgTip.visible = tab === 1 && pieces.length === 0;
    ui.imgFree.visible = tab === 0 && pieces.length === 0;
  }
}
