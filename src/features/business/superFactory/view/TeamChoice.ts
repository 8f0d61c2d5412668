import type { Node } from '#engine/Node';
import type { List } from '#engine/ui/List';
import type { TalentInfoVO } from '#features/partners/talent/TalentInfoVO';
import type { ItemTalentBox } from '#features/partners/talent/view/item/ItemTalentBox';
import { StringUtil } from '#framework/util/StringUtil';
import { BaseMediator } from '#framework/view/BaseMediator';
import { LineUp } from '#kit/view/LineUp';
import { padTeam } from '../SuperFactoryRules';
import { SuperFactoryUtil } from '../SuperFactoryUtil';

interface TeamUI extends Node {
  /** List of all partners to choose from. `listPlace` shows the chosen team. */
  readonly listTalent: List;
  readonly listPlace: List;
  readonly lblPower: { text: string };
  readonly lblNum: { text: string };
  readonly btn1: Node;
  readonly btn2: Node;
}

/** Base class of dialogs for choosing a team of partners. Changes take effect only when the player saves the team. */
export abstract class TeamChoice<U extends TeamUI, Save> extends BaseMediator<
  U,
  readonly [team: readonly number[], save: Save]
> {
  private lineUp = new LineUp(0);
  protected _selectHandler!: Save;

  /** Ids of the chosen partners, with a 0 for each free position. */
  protected get _dispatchTalentRefId(): readonly number[] {
    return padTeam(this.lineUp.chosen, this.lineUp.slots.length);
  }

  /** Partners who can be chosen, in display order. */
  protected abstract talentSort(): TalentInfoVO[];
  protected abstract listTalentRenderHandler(cell: Node, index: number): void;
  /** Partners for the automatic selection, the best first. */
  protected abstract bestTalents(): readonly TalentInfoVO[];
  /** Returns true if a partner can't be chosen, and shows the reason to the player. */
  protected abstract refuses(talent: TalentInfoVO): boolean;
  protected abstract _onSave(): void;

  protected override onInitUI(): void {
    const { listTalent, listPlace, btn1, btn2 } = this.ui;
    listTalent.renderHandler = (cell: Node, index: number) => this.listTalentRenderHandler(cell, index);
    listTalent.tapHandler = (talent) => talent && this.clickTalen(talent);
    listPlace.renderHandler = (box: ItemTalentBox, index: number) => box.setMyTalentInfo(listPlace.getItem(index));
    listPlace.tapHandler = (id) => {
      const talent = this.talentSort().find(({ talentRefId }) => talentRefId === id);
      if (talent) this.clickTalen(talent);
    };
    btn1.clickHandler = () => this._onOneKey();
    btn2.clickHandler = () => this._onSave();
  }

  protected override updateUI(): void {
    this.open(this.args);
  }

  protected open([team, save]: readonly [team: readonly number[], save: Save]): void {
    this.lineUp = new LineUp(
      team.length,
      team.filter((id) => id > 0),
    );
    this._selectHandler = save;
    this.refresh();
  }

  protected refresh(): void {
    this.ui.listTalent.array = this.talentSort();
    this._showPower();
  }

  protected _showPower(): void {
    const { listPlace, lblPower, lblNum } = this.ui;
    const team = this._dispatchTalentRefId;
    listPlace.array = team;
    lblPower.text = StringUtil.brief(SuperFactoryUtil.powerOf(team));
    lblNum.text = `${this.lineUp.chosen.length}/${team.length}`;
  }

  /** Adds a partner to the team, or removes one who is already chosen. */
  protected clickTalen(talent: TalentInfoVO): void {
    if (this.refuses(talent)) return;
    this.lineUp.toggle(talent.talentRefId);
    this.refresh();
  }

  protected _onOneKey(): void {
    this.lineUp = new LineUp(
      this.lineUp.slots.length,
      this.bestTalents().map(({ talentRefId }) => talentRefId),
    );
    this.refresh();
  }
}
