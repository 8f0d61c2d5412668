/** What tasks around partners bring, and their boxes ask for. */
export const TASK_POINTS = 100068;
