interface Told {
  readonly entityId: number;
  readonly sourceId: number;
  readonly effectId: number;
}

/** The results of a round's actions, each action for itself: it begins with how its actor stands. */
export function actionsOf<R extends Told>(results: Iterable<R>): R[][] {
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
