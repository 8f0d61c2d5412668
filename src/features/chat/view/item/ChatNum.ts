import { ChatNumUI } from '#ui/chat/item/ChatNum';

const MOST = 99;

export class ChatNum extends ChatNumUI {
  override $varName = 'ChatNum';

  setReadNum(count: number): void {
    this.visible = count > 0;
    this.lblNum.text = count > MOST ? `${MOST}+` : count;
  }
}
