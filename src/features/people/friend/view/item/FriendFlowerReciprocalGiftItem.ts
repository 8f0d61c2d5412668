import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { pushView } from '#kit/view/tap';
import type { CmdFriendFlowerRecordVO } from '#protocol/net';
import { FriendFlowerReciprocalGiftItemUI } from '#ui/friend/item/FriendFlowerReciprocalGiftItem';
import type { FriendFlowerInfoVO } from '../../FriendFlowerVO';

const { AFLOWER, ATULIP } = eCURRENCY_INITIAL_TYPE;

const countOf = (records: readonly CmdFriendFlowerRecordVO[], flower: number): number =>
  records.find(({ flowerRefId }) => flowerRefId === flower)?.count ?? 0;

/** Row with the total of flowers that the player and another player have given each other. */
export class FriendFlowerReciprocalGiftItem extends FriendFlowerReciprocalGiftItemUI {
  set dataSource(exchange: FriendFlowerInfoVO) {
    const { playerInfo, sent, got, friendValue } = exchange;
    const { playerId = 0, nickname = '', playerPersonality = [] } = playerInfo ?? {};
    this.viewHead.setData(playerPersonality);
    this.viewHead.leadTo(playerId);
    this.labName.text = nickname;
    this.labFriendshipNum.text = StringUtil.format(Language.kk4, friendValue);
    this.labFlowerNum.text = countOf(sent, AFLOWER);
    this.labFlowerBouquetNum.text = countOf(sent, ATULIP);
    this.labFlowerOtherNum.text = countOf(got, AFLOWER);
    this.labFlowerBouquetOtherNum.text = countOf(got, ATULIP);
    this.btnGive.clickHandler = () => pushView(this.btnGive, 'ItemFlowerUseDialog', [playerId, nickname]);
  }
}
