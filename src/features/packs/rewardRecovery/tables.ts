import { table } from '#data/ref/table';

/** Kinds of rewards that players can claim after missed days, each titled with the name of a game feature. */
export const retrieveRef = table('RetrieveRef', 'retrieveType', {
  retrieveType: 'int',
  funcOpenId: 'int>FunctionOpenRef',
});
