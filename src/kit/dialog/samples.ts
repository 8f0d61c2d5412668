import type { AlertArgs } from './CommonAlertDialog';
import type { HelpArgs } from './CommonHelpDialog';

export const samples = {
  CommonAlertDialog: (): AlertArgs => ['要花 <font color="#d8604f">20</font> 钻石吗？'],
  CommonHelpDialog: (): HelpArgs => [1002],
};
