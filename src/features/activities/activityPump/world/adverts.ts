import { CmdEnumActivityType } from '#protocol/net';
import { activity } from '#world/kit/activity/activity';

/** They greet players, and are in the way of programs. */
activity(
  CmdEnumActivityType.activityPump,
  { state: () => ({}) },
  { isFor: ({ world }) => world.options.notices === true },
);
