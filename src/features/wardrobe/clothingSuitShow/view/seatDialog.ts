import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import type { Node } from '#engine/Node';
import { DressHelper } from '#features/wardrobe/dress/DressHelper';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { ClothingSuitShowSeatType } from '#framework/enums/activities';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import type { RowButton } from '#kit/cell/PersonRow';
import { trackTap } from '#kit/dialog/trackTap';
import { submit } from '#kit/view/tap';
import type { ClothingSuitShowThemeDialogUI } from '#ui/clothingSuitShow/ClothingSuitShowThemeDialog';
import type { ClothingSuitShowaAssistBO } from '../ClothingSuitShowBO';
import { ClothingSuitShowProxy } from '../ClothingSuitShowProxy';
import { ClothingSuitShowSeatRefMgr, suitTypeName } from '../SuitShowRefs';
import { bonusIncome, SeatType, type SuitShowTheme } from '../SuitShowRules';
import type { SuitRow } from './item/ClothingSuitShowThemeItem';

export type SeatDialogArgs = readonly [seat: number, theme: SuitShowTheme];

interface Choice extends ClothingSuitShowaAssistBO {
  /** Income bonus that the list shows for the suit, in percent. */
  readonly bonus: number;
}

/** Whether the player can put this suit on display: a borrowed suit, or one that the player owns completely. */
export const isSuitAvailable = ({ clothingSuitRef, tarPlayerId }: ClothingSuitShowaAssistBO): boolean =>
  tarPlayerId !== GlobalData.player.playerId || DressProxy.re.isGetSuit(clothingSuitRef.refId);

const boothName = (seat: number): string => ClothingSuitShowSeatRefMgr.it.getRef(seat)?.name ?? '';

/** Formats how many pieces of a suit the player owns, such as "集齐 2/5" for two of five pieces. */
function ownedPiecesLabel({ clothingRefIds: pieces }: { readonly clothingRefIds: readonly number[] }): string {
  const owned = pieces.filter((piece) => ItemUtils.getResItemNum(piece) > 0).length;
  return `${Language.y197}${owned}/${pieces.length}`;
}

/** Fills a dialog for choosing a suit: shows the suit that is on the display stand now, and lists all choices. */
export function fillSeatDialog(
  ui: Node & ClothingSuitShowThemeDialogUI,
  [seat, theme]: SeatDialogArgs,
  choices: readonly Choice[],
): void {
  const show = ClothingSuitShowProxy.re.getClothingSuitShowBO();
  const on = show.getCmdClothingSuitShowSeatInfo(theme.clothingSuitShowRefId, seat);
  const suit = on.playerId > 0 ? ClothingSuitRefMgr.it.getClothingSuitRefById(on.suitRefId) : null;
  const type = ClothingSuitShowSeatRefMgr.it.getRef(seat)?.type as keyof typeof ClothingSuitShowSeatType;
  const fits = ClothingSuitShowSeatType[type];
  ui.labBooth.text = boothName(seat);
  ui.labSuit.text = suit?.name ?? Language.seatIsFree;
  ui.labSuitName.text = suit ? suitTypeName(suit.suitTypeRefId) : Language[fits];
  ui.boxForm.visible = suit === null;
  ui.boxFemale.visible = suit !== null;
  if (suit) DressHelper.putModelWithSuit(ui.boxFemale, suit.refId, null, true);
  ui.listeItem.array = choices.map((choice) => rowOf(choice, seat, theme));
}

function rowOf(choice: Choice, seat: number, theme: SuitShowTheme): SuitRow {
  const { clothingSuitRef: suit, tarPlayerId, bonus } = choice;
  const { re } = ClothingSuitShowProxy;
  const type = theme.clothingSuitShowRefId;
  const isLent = tarPlayerId !== GlobalData.player.playerId;
  const at = re.getClothingSuitShowBO().getSuitRefIdClothingSuitShowSeatInfo(type, suit.refId, tarPlayerId)?.seatRefId;
  const row = {
    suit,
    kind: suitTypeName(suit.suitTypeRefId),
    minute: `+${bonusIncome(theme, bonus)}`,
    isOn: at === seat,
  };
  const button = (label: string, tap: RowButton['tap'], gray = false): Pick<SuitRow, 'agree'> => ({
    agree: { label, tap, gray },
  });
  if (!isSuitAvailable(choice)) {
    const show = (control: Node): void => {
      trackTap(control, 'DressSuitUpgradeView');
      DressUtil.openDressSuitDetailView(suit.refId, 'ClothingSuitShowThemeItem');
    };
    return { ...row, note: ownedPiecesLabel(suit), ...button(Language.seeSuit, show) };
  }
  const note = isLent ? Language.lentSuit : '';
  if (at === seat) {
    const leave = (control: Node) => void submit(control, () => re.sendCmdClothingSuitShowPutOffReqMsg(type, seat));
    return { ...row, note, ...button(Language.leaveSeat, leave) };
  }
  if (at !== undefined) {
    const tell = (): void => gameHooks.showTips(StringUtil.format(Language.x10, boothName(at)));
    return { ...row, note: boothName(at), ...button(Language.takeSeat, tell, true) };
  }
  // Send the owner's id only for theme stands: other stands don't take borrowed suits.
  const isTheme = ClothingSuitShowSeatRefMgr.it.getRef(seat)?.type === SeatType.theme;
  const owner = isTheme ? tarPlayerId : undefined;
  const take = (control: Node) =>
    void submit(control, () => re.sendClothingSuitShowPutOnReqMsg(type, seat, suit.refId, owner));
  return { ...row, note, ...button(Language.takeSeat, take) };
}
