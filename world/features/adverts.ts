import { CmdEnumActivityType } from '#protocol/net';
import { activity } from '../kit/activities';

/** They greet players, and are in the way of programs. */
activity(
  CmdEnumActivityType.activityPump,
  () => ({}),
  ({ world }) => world.options.notices === true,
);
