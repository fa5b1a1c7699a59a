interface ResultLike {
  readonly entityId: number;
  readonly sourceId: number;
  readonly effectId: number;
}

/** Splits a round's results into its actions. Each action begins with a result about its own actor. */
export function actionsOf<R extends ResultLike>(results: Iterable<R>): R[][] {
  const actions: R[][] = [];
  let actor = 0;
  for (const result of results) {
    const { entityId, sourceId, effectId } = result;
    const isNew = !effectId && entityId === sourceId && sourceId !== actor;
    if (isNew) actor = sourceId;
    if (isNew || !actions.length) actions.push([]);
    actions[actions.length - 1].push(result);
  }
  return actions;
}
