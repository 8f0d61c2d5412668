/*
 * Draws one guild either for the ranking or for the list of guilds to join. `isRanked` decides
 * between them: a ranked row shows its place and the guild's id, the other a note on admission and
 * the apply button. The guild's show object supplies the texts and the rules for applying, and
 * also handles the tap.
 */
import type { PointerEvent } from '#engine/Stage';
import { Language } from '#framework/Language';
import { showRankMedal } from '#kit/cell/showRankMedal';
import { GuildListItemUI } from '#ui/guild/item/GuildListItem';
import type { GuildListItemShowVO } from '../../GuildListVO';

interface Row {
  readonly guild: GuildListItemShowVO;
  /** Whether the guild is listed in the ranking, which shows ranks instead of buttons to apply. */
  readonly isRanked?: boolean;
}

export class GuildListItem extends GuildListItemUI {
  set dataSource(row: Row) {
    this.show(row);
  }

  private show({ guild, isRanked = false }: Row): void {
    const { info, rank } = guild;
    this.imgPlace.visible = isRanked;
    showRankMedal(this, rank);
    this.imgBadge.skin = guild.getBadgeSkin();
    this.lbName.text = info.name;
    this.lbLv.text = `Lv.${info.level}`;
    const terms = guild.isNotNeedCheck() ? '' : Language.p54;
    // The note appears only for guilds that check their applicants. For the others the label stays
    // empty.
    this.lbCheck.text = isRanked ? `${Language.guildWords.id} ${guild.getID()}` : terms;
    this.lbDeclaration.text = info.declaration;
    this.lbMember.text = guild.getMembers();
    const { btnApply } = this;
    const isApplied = guild.isApplied();
    btnApply.visible = !isRanked;
    btnApply.disabled = !guild.isCanApply();
    // The look and label tell whether the player has already applied, while `isCanApply` alone
    // decides whether the button reacts.
    btnApply.skin = `ui/kit/small${isApplied ? 'Plain' : 'Green'}.png`;
    btnApply.label = isApplied ? Language.p55 : Language.p56;
    btnApply.clickHandler = (tap: PointerEvent) => {
      // Keep the tap from reaching the row, which opens the guild's details.
      tap.stopPropagation();
      // Passes on the state that the button showed when the row was filled.
      guild.apply(tap, isApplied);
    };
  }
}
