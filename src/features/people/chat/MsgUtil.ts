import type { RowOf } from '#data/ref/table';
import { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import { escapeText, Markup } from '#engine/text/markup';
import { PathUtil } from '#framework/util/PathUtil';
import { Utils } from '#framework/util/Utils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { ChatType, type CmdChatVO } from '#protocol/net';
import { ChatFaceRefMgr } from './ChatRefs';
import { fillTemplate } from './ChatRules';
import type { chatFaceRef } from './tables';

const FACE = /#\d{1,2}#/g;
/** Size of a chat face's picture in pixels, and its scale within a text. */
const [FACE_SIZE, FACE_SCALE] = [100, 0.3];
const ITEM_LINK = /href\s*=\s*"(\d+)"/;
const LEADING = 10;

type FaceRow = RowOf<typeof chatFaceRef>;

/** Converts chat messages into markup. */
export const MsgUtil = {
  /** Markup of a chat message. Escapes messages written by players; messages composed by the game can contain links. */
  said: ({ type, msg }: CmdChatVO): Markup =>
    type === ChatType.GameServerMsg ? MsgUtil.parseFace(Markup.ours(msg)) : MsgUtil.written(msg),

  /** Escapes a player's text, but replaces the codes of chat faces with pictures. */
  written: (text: string): Markup => MsgUtil.parseFace(escapeText(text)),

  /** Replaces codes of chat faces, such as "#12#", with pictures. Unknown codes stay as they are. */
  parseFace: ({ source }: Markup): Markup =>
    Markup.ours(
      source.replace(FACE, (code) => {
        const face = MsgUtil.getFaceRef(code);
        const size = `w="${FACE_SIZE}" h="${FACE_SIZE}" s="${FACE_SCALE}"`;
        return face ? `<clip ${size} src="${PathUtil.getFacePath(face.faceIcon)}"/>` : code;
      }),
    ),

  /**
   * Fills the placeholders of a message template. If the template links to an item, the texts in all placeholders
   * except the first get the colour of the item's quality.
   */
  parseSystemMsg(template: string, parameters?: readonly string[]): Markup {
    const item = ItemRefMgr.it.getItemRef(Number(ITEM_LINK.exec(template)?.[1] ?? 0));
    const colour = item && Utils.getItemColor(item.order);
    return Markup.ours(
      fillTemplate(
        template,
        parameters,
        colour ? (text) => HtmlTextUtil.color(Markup.ours(text), colour).source : undefined,
      ),
    );
  },

  getFaceRef: (code: string): FaceRow | undefined =>
    ChatFaceRefMgr.it.getAllRefs().find(({ faceinstead }) => faceinstead === code),

  getLeading: (): number => LEADING,

  /** Text colour of system messages in all channels: brown while the chat window is open, else white. */
  getColorByChannel: (): string => (ViewMgr.it.getMediator('ChatDialogView') ? '#b59179' : '#ffffff'),
};
