import type { Node } from '#engine/Node';
import type { Button } from '#engine/ui/Button';
import { MathUtil } from '#framework/util/MathUtil';
import type { TeamUI } from '#ui/frame/team';
import type { PartnerCardData } from '../cell/PartnerCard';
import { LineUp } from './LineUp';
import { submit } from './tap';

export interface Member extends PartnerCardData {
  readonly power: number;
  /** Whether the partner is busy elsewhere. The button that fills the team skips such partners. */
  readonly isAway?: boolean;
}

/** Options of `bindTeamPage`: the partners to choose from, the size of the team, and how to save the team. */
export interface TeamPageOptions {
  /** All partners to choose from, best first. */
  readonly partners: readonly Member[];
  readonly size: number;
  readonly chosen?: readonly number[];
  /** Checks whether a partner may join the team. If not, shows the player the reason. */
  allows?(partner: Member): boolean | Promise<boolean>;
  /** Called with the ids of the chosen partners, first when the page opens and then after each change. */
  changed?(chosen: readonly number[]): void;
  /** Saves the team. `places` contains a partner's id for each slot; 0 = empty slot. */
  save(places: readonly number[]): Promise<unknown>;
}

type TeamView = Node & TeamUI & { readonly btnOK: Button };

/** Binds a view in which the player chooses a team: by tapping partners, or with a button that picks the best ones. */
export function bindTeamPage(ui: TeamView, { partners, size, chosen, allows, changed, save }: TeamPageOptions): void {
  const byId = new Map(partners.map((partner) => [partner.talentId, partner]));
  let team = new LineUp(size, chosen);

  const refresh = (): void => {
    const members = team.slots.map((id) => byId.get(id));
    ui.listPlace.array = members;
    ui.list.array = partners.map((partner) => ({
      ...partner,
      isTaken: partner.isAway || team.has(partner.talentId),
    }));
    ui.lbPower.text = MathUtil.brief(members.reduce((sum, member) => sum + (member?.power ?? 0), 0));
    ui.lbCount.text = `${team.chosen.length}/${size}`;
    changed?.(team.chosen);
  };

  const toggle = async (partner: Member | undefined): Promise<void> => {
    if (!partner) return;
    const joins = !team.has(partner.talentId);
    if (joins && allows && !(await allows(partner))) return;
    team.toggle(partner.talentId);
    if (!ui.destroyed) refresh();
  };

  for (const list of [ui.list, ui.listPlace]) {
    list.tapHandler = (member: Member | undefined) => void toggle(member && byId.get(member.talentId));
  }
  ui.btnCancel.clickHandler = () => {
    team = new LineUp(size);
    team.fill(partners.filter(({ isAway }) => !isAway).map(({ talentId }) => talentId));
    refresh();
  };
  ui.btnOK.clickHandler = () => void submit(ui.btnOK, () => save(team.slots));
  refresh();
}
