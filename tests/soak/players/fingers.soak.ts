import { inject, it } from 'vitest';
import { tapByHand } from './tapByHand';

it('everything reacts to the player’s hands', () => tapByHand(inject('player')));
