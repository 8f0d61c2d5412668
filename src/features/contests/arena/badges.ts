import { ItemUtils } from '#data/item/ItemUtils';
import { badges } from '#data/redpoint/badges';
import { EFnId } from '#framework/enums/EFnId';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';

const { HOUSE_CONTRACT } = eCURRENCY_INITIAL_TYPE;

/** Key of the badge that is shown while the player has arena tickets. */
export const TICKET_BADGE = 'imgCost';

export const arenaCtrl = badges({
  fnId: EFnId.arena,
  items: [HOUSE_CONTRACT],
  lights: { [TICKET_BADGE]: () => ItemUtils.getResItemNum(HOUSE_CONTRACT) > 0 },
});
