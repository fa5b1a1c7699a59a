import { button, column, panel } from '../../kit';

const wide = { size: [440, 84] } as const;

/** For developers: a button for each way to see a battle, or its end. */
export default panel('battleLab', { title: 'Battles', size: [560, 1160] }, [
  column('ways', { top: 92, center: [0, undefined], size: [440, 1040], gap: 16 }, [
    button('btn_self', 'Spar with yourself', { ...wide, kind: 'gold' }),
    button('btn_opponent', 'Spar with a sample', wide),
    button('btn_again', 'Replay the last one', wide),
    button('btn_fight', 'Fought by the client', wide),
    button('btn_won', 'A victory', wide),
    button('btn_lost', 'A defeat', wide),
    button('btn_duel', 'A lost duel', wide),
    button('btn_tower', 'In the tower', wide),
    button('btn_boss', 'Against a boss', wide),
    button('btn_canyon', 'In the canyon', wide),
  ]),
]);
