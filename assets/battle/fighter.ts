import { type NodeSpec, use } from '#engine/prefab/build';
import { Fsm, type FsmLink, type FsmStatus } from '#framework/battle/model/Fsm';

/** The states of a fighter, named after their animations. The first one is the idle state. */
const status: readonly FsmStatus[] = [
  { name: 'daiji', parasm: ['daiji', 'daiji', 0.1], loop: true },
  { name: 'paobu', parasm: ['paobu', 'paobu', 0.05], loop: true },
  { name: 'gongji', parasm: ['gongji', 'gongji'] },
  { name: 'jineng', parasm: ['jineng', 'jineng'] },
  { name: 'jineng2', parasm: ['jineng2', 'jineng2'] },
  { name: 'jineng3', parasm: ['jineng3', 'jineng3'] },
  { name: 'jineng4', parasm: ['jineng4', 'jineng4'] },
  { name: 'shouji', parasm: ['shouji', 'shouji'] },
  { name: 'siwang', parasm: ['siwang', 'siwang'], canBreakOff: false },
  { name: 'shengli', parasm: ['shengli', 'shengli'], loop: true },
];

const links: readonly FsmLink[] = [
  { tigger: 'daiji', to: 'daiji' },
  { tigger: 'idle', to: 'daiji' },
  { tigger: 'run', to: 'paobu' },
  { tigger: 'attack', to: 'gongji' },
  { tigger: 'skill', to: 'jineng' },
  { tigger: 'skill2', to: 'jineng2' },
  { tigger: 'skill3', to: 'jineng3' },
  { tigger: 'skill4', to: 'jineng4' },
  // Only idle fighters flinch: a hit doesn't interrupt an attack.
  { tigger: 'hit', from: 'daiji', to: 'shouji' },
  { tigger: 'hit', from: 'shouji', to: 'shouji' },
  { tigger: 'die', to: 'siwang' },
  { tigger: 'win', to: 'shengli' },
];

export const fighterStates = use(Fsm, { status, links });

/** A point on a fighter's body, which code finds by its name. */
export const place = (name: string): NodeSpec => ({ name });
