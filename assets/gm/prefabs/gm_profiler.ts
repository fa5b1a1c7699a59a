import { cover, skin, text } from '../../component';

const SIZE = [176, 132] as const;

/** Performance figures in the upper left corner. They let touches through. */
export default cover('gm_profiler', [
  skin('plate', 'veil', {
    top: 0,
    left: 0,
    size: SIZE,
    color: '#0e1422',
    opacity: 200,
    children: [
      text('figures', '', {
        x: 10 - SIZE[0] / 2,
        size: [SIZE[0] - 20, SIZE[1] - 12],
        fontSize: 18,
        color: '#ffffff',
        align: 'left',
        overflow: 'wrap',
      }),
    ],
  }),
]);
