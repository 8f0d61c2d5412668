import type { Node } from '#engine/Node';
import type { Label } from '#engine/ui/Label';
import type { List } from '#engine/ui/List';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { BaseMediator } from '#framework/view/BaseMediator';
import type { ToggleSetting as Kept, TickBox } from '#kit/cell/TickBox';
import { UIHelper } from '#kit/UIHelper';
import type { CompanionChoice, CompanionRow } from './item/CompanionRow';

/** Arguments of `CompanionChooser`. `chosen` receives the id of the vehicle or pet. `isFirst`: the partner has none. */
export type ChooserArgs = readonly [talent: number, chosen: (id: number) => void, isFirst?: boolean];

interface ChooserUI extends Node {
  readonly rowNow: CompanionRow;
  readonly lblTip: Label;
  readonly boxAll: TickBox;
  readonly list: List<CompanionChoice | string, CompanionRow>;
  readonly listChannel: List;
}

/** Lets the player choose a vehicle or pet for a partner. Those of other partners are at the end of the list. */
export abstract class CompanionChooser extends BaseMediator<ChooserUI, ChooserArgs> {
  /** Vehicles or pets to choose from, best first. Without `all`, only those that no partner has. */
  protected abstract choices(all: boolean): readonly CompanionChoice[];
  protected abstract own(talent: number): CompanionChoice | null;
  protected abstract readonly showsAll: Kept;
  /**
   * Texts of the view. `others`: heading above the vehicles or pets of other partners. `isHers`: "pet" or "vehicle",
   * the end of the message "This is already the current …".
   */
  protected abstract readonly words: { readonly others: string; readonly isHers: string };
  protected abstract readonly ways: readonly number[];

  protected override onInitUI(): void {
    const { boxAll, listChannel } = this.ui;
    const { showsAll } = this;
    boxAll.bind({
      get: showsAll.get,
      set: (on) => {
        showsAll.set(on);
        this.updateUI();
      },
    });
    listChannel.array = this.ways;
  }

  protected override updateUI(): void {
    const { ui } = this;
    const [talent, , isFirst] = this.args;
    const now = this.own(talent);
    ui.rowNow.visible = now !== null;
    ui.lblTip.visible = now === null;
    if (now) ui.rowNow.dataSource = now;
    const rows = this.choices(this.showsAll.get()).map((one) => {
      const isOwn = one.id === now?.id;
      const button = isOwn ? Language.p987 : isFirst ? Language.p803 : Language.p802;
      return { ...one, isOwn, button, choose: () => this.ask(one, isOwn) };
    });
    const isHere = ({ owner }: CompanionChoice): boolean => !owner || owner.talentRefId === talent;
    const free = rows.filter(isHere).map((row) => ({ ...row, isStronger: now !== null && row.power > now.power }));
    const taken = rows.filter((row) => !isHere(row));
    ui.list.array = [...free, ...(taken.length > 0 ? [this.words.others] : []), ...taken];
  }

  private ask({ id, owner }: CompanionChoice, isOwn: boolean): void {
    if (isOwn) gameHooks.showTips(Language.c40 + this.words.isHers);
    else if (owner) {
      UIHelper.showConfirmView(`${StringUtil.format(Language.p813, owner.ref.name)}？`, () => this.choose(id));
    } else this.choose(id);
  }

  private choose(id: number): void {
    const [, chosen] = this.args;
    chosen(id);
    this.destroy();
  }
}
