import { ItemUtils } from '#data/item/ItemUtils';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import type { List } from '#engine/ui/List';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import type { CmdSilkRoadDealEventRspMsg, CmdSilkRoadEvent } from '#protocol/net';
import { EventSelectDialogUI } from '#ui/silkRoad/EventSelectDialog';
import { SilkRoadProxy } from '../SilkRoadProxy';
import { SilkRoadRefMgr } from '../SilkRoadRefMgr';
import { SilkRoadUtil } from '../SilkRoadUtil';
import { optionAt } from '../TradeRules';
import { bindGiveUpButton } from './bindGiveUpButton';

/** Scale of the reward icons if an option has several rewards, so that two icons fit side by side. */
const SMALL_SCALE = 0.62;

interface OptionCell {
  readonly imgReward: Image;
  readonly imgSelect: Image;
  readonly lbSelect: Label;
  readonly list: List;
}

/** Event on the road: the player picks one of three paths, and then sees the rewards of all three. */
export class EventSelectDialog extends view(EventSelectDialogUI)<readonly [event: CmdSilkRoadEvent]> {
  private readonly offset = Math.floor(100 * Math.random());
  /** Server's response, after the player has picked a path. */
  private outcome: CmdSilkRoadDealEventRspMsg | null = null;

  protected override onInitUI(): void {
    const [event] = this.args;
    const { ui } = this;
    const row = SilkRoadRefMgr.it.getWeightRef(event.eventRefId);
    const kind = SilkRoadRefMgr.it.getTypeRef(row?.type ?? 0);
    if (!row || !kind || !SilkRoadUtil.getRewardRef(event)) {
      this.destroy();
      return;
    }
    ui.lbName.text = kind.name;
    ui.lbWords.text = row.desc;
    ui.lbDesc.text = Language.y67;
    ui.listOption.renderHandler = (cell: OptionCell, place: number) => this.showOption(cell, place);
    ui.listOption.tapHandler = (_, cell) => void this.choose(cell, ui.listOption.cells.indexOf(cell));
    ui.listOption.array = [
      [kind.selectDesc1, kind.selectIcon1],
      [kind.selectDesc2, kind.selectIcon2],
      [kind.selectDesc3, kind.selectIcon3],
    ];
    bindGiveUpButton(this, ui.btnGiveUp, event);
  }

  private async choose(cell: Parameters<typeof submit>[0], place: number): Promise<void> {
    if (this.outcome) return;
    const [{ eventUniqueId }] = this.args;
    const index = optionAt(this.offset, place);
    const answer = await submit(this.ui, () => SilkRoadProxy.re.sendSilkRoadDealEvent(eventUniqueId, { index }));
    if (!answer || cell.destroyed) return;
    this.outcome = answer;
    this.ui.lbDesc.text = Language.y68;
    this.ui.btnGiveUp.visible = false;
    this.ui.listOption.refresh();
  }

  private showOption({ imgReward, imgSelect, lbSelect, list }: OptionCell, place: number): void {
    const { outcome } = this;
    const [words, icon]: readonly [string, string] = this.ui.listOption.array[place];
    const option = optionAt(this.offset, place);
    const all = [...(outcome?.selectEventReward ?? [])].sort((a, b) => a.index - b.index);
    imgReward.skin = `ui/kit/${outcome?.index === option ? 'cardOn' : 'card'}.png`;
    lbSelect.text = words;
    imgSelect.skin = PathUtil.getSilkRoad(icon);
    imgSelect.visible = outcome === null;
    const won = ItemUtils.server2itemList(all[option]?.reward);
    list.repeatX = Math.min(2, won.length);
    list.scale(won.length > 1 ? SMALL_SCALE : 1);
    list.array = won;
  }
}
