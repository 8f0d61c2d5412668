import { CmdCode } from '#protocol/codes';
import type { Handlers } from '../handlers';

/**
 * The least that the client needs of features which this world does not play yet. A handler of the same code in
 * `features/` takes its place. What is missing here too is answered with an empty message.
 */
export const defaults: Handlers = {
  [CmdCode.WishTreeInfo]: (_, { refId }) => ({ refId }),
  [CmdCode.ShopInfo]: (_, { shopId }) => ({ shopId }),
};
