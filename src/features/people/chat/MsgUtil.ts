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
/** Of the picture, and how much of that it takes in a line: 30 points. */
const [FACE_SIZE, FACE_SCALE] = [100, 0.3];
const ITEM_LINK = /href\s*=\s*"(\d+)"/;
const LEADING = 10;

type FaceRow = RowOf<typeof chatFaceRef>;

/** Text of the chat as it is shown. */
export const MsgUtil = {
  /** What a line says: a player's words as she wrote them, the game's with their links. */
  said: ({ type, msg }: CmdChatVO): Markup =>
    type === ChatType.GameServerMsg ? MsgUtil.parseFace(Markup.ours(msg)) : MsgUtil.written(msg),

  /** What a player wrote, letter by letter; only faces become pictures. */
  written: (text: string): Markup => MsgUtil.parseFace(escapeText(text)),

  /** A code that no face has stays as it was typed. */
  parseFace: ({ source }: Markup): Markup =>
    Markup.ours(
      source.replace(FACE, (code) => {
        const face = MsgUtil.getFaceRef(code);
        const size = `w="${FACE_SIZE}" h="${FACE_SIZE}" s="${FACE_SCALE}"`;
        return face ? `<clip ${size} src="${PathUtil.getFacePath(face.faceIcon)}"/>` : code;
      }),
    ),

  /** A template of ours with its places filled. After a link to an item they wear the item's colour. */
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

  /** On cream in the chat window, over the street elsewhere. */
  getColorByChannel: (): string => (ViewMgr.it.getMediator('ChatDialogView') ? '#b59179' : '#ffffff'),
};
