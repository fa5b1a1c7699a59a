import { expect, it } from 'vitest';
import { fighterStates } from '#assets/battle/fighter';
import { Node } from '#engine/scene/Node';
import { Fsm, FsmType } from '#framework/battle/model/Fsm';

function fighter() {
  const fsm = new Node().addComponent(Fsm, fighterStates.settings);
  const played: string[] = [];
  fsm.addListener(FsmType.InState, (_, [, animation]) => played.push(String(animation)));
  // As a model does: also when one state gives way to another.
  fsm.addListener(FsmType.OutState, () => fsm.playerOneCallback());
  fsm.reset();
  fsm.tigger('daiji');
  return { fsm, played };
}

it('goes back to rest after a blow, repeats what lasts, and isn’t kept from its blow by a hit', () => {
  const { fsm, played } = fighter();
  fsm.tigger('attack');
  fsm.tigger('hit');
  fsm.playerOneCallback();
  fsm.playerOneCallback();
  fsm.tigger('hit');
  fsm.tigger('nothing');
  expect(played).toEqual(['daiji', 'gongji', 'daiji', 'daiji', 'shouji']);
});

it('stays down until it is reset', () => {
  const { fsm, played } = fighter();
  fsm.tigger('die');
  fsm.playerOneCallback();
  fsm.tigger('attack');
  expect(fsm.currentStatus).toBe('siwang');
  fsm.reset();
  fsm.tigger('daiji');
  expect(played).toEqual(['daiji', 'siwang', 'daiji']);
});
