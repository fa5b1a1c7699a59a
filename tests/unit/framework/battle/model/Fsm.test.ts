import { expect, it } from 'vitest';
import { fighterStates } from '#assets/battle/fighter';
import { Node } from '#engine/scene/Node';
import { Fsm, FsmType } from '#framework/battle/model/Fsm';

function makeFighter() {
  const fsm = new Node().addComponent(Fsm, fighterStates.settings);
  const played: string[] = [];
  fsm.addListener(FsmType.InState, (_, [, animation]) => played.push(String(animation)));
  // Models report the end of an animation also when another state replaces it.
  fsm.addListener(FsmType.OutState, () => fsm.playerOneCallback());
  fsm.reset();
  fsm.tigger('daiji');
  return { fsm, played };
}

it('returns to idle after an attack, repeats lasting states, and isn’t interrupted by a hit during an attack', () => {
  const { fsm, played } = makeFighter();
  fsm.tigger('attack');
  fsm.tigger('hit');
  fsm.playerOneCallback();
  fsm.playerOneCallback();
  fsm.tigger('hit');
  fsm.tigger('nothing');
  expect(played).toEqual(['daiji', 'gongji', 'daiji', 'daiji', 'shouji']);
});

it('stays dead until it is reset', () => {
  const { fsm, played } = makeFighter();
  fsm.tigger('die');
  fsm.playerOneCallback();
  fsm.tigger('attack');
  expect(fsm.currentStatus).toBe('siwang');
  fsm.reset();
  fsm.tigger('daiji');
  expect(played).toEqual(['daiji', 'siwang', 'daiji']);
});
