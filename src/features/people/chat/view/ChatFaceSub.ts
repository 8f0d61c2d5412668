import type { RowOf } from '#data/ref/table';
import type { Image } from '#engine/ui/Image';
import { PathUtil } from '#framework/util/PathUtil';
import { ChatFaceUI } from '#ui/chat/ChatFace';
import { ChatFaceRefMgr } from '../ChatRefs';
import type { chatFaceRef } from '../tables';

type Face = RowOf<typeof chatFaceRef>;

/** Picker for chat faces (small pictures in messages). Creates its list when it is first opened. */
export class ChatFaceSub extends ChatFaceUI {
  override $varName = 'ChatFaceSub';
  faceHandler: ((face: Face) => void) | null = null;

  setData(): void {
    const { listFace } = this;
    if (listFace.length > 0) return;
    listFace.renderHandler = (cell: { imgFace: Image }, index: number) => {
      cell.imgFace.skin = PathUtil.getFaceHeadPath(listFace.getItem(index).faceHead);
    };
    listFace.tapHandler = (face) => this.faceHandler?.(face);
    listFace.array = ChatFaceRefMgr.it.getAllRefs();
  }

  toggle(): void {
    this.setData();
    this.visible = !this.visible;
  }
}
