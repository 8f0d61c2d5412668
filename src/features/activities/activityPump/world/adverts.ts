import { CmdEnumActivityType } from '#protocol/net';
import { activity } from '#world/kit/activity/activity';

/** Adverts are only enabled with the server option `notices`, because they would cover the views in automated tests. */
activity(
  CmdEnumActivityType.activityPump,
  { state: () => ({}) },
  { isFor: ({ world }) => world.options.notices === true },
);
