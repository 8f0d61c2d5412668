import { table } from '#data/ref/table';

/** Kinds of rewards that can be claimed after missed days, each with the function that names it. */
export const retrieveRef = table('RetrieveRef', 'retrieveType', {
  retrieveType: 'int',
  funcOpenId: 'int>FunctionOpenRef',
});
