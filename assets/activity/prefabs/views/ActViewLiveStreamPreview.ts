import { itemCell, list, panel } from '../../../component';

const WIDTH = 576;

export default panel('ActViewLiveStreamPreview', { title: '好物预览', size: [640, 620] }, [
  list('previewList', {
    size: [WIDTH, 480],
    top: 90,
    center: [0, undefined],
    gap: [32, 62],
    padding: [12, 16, 56, 16],
    cell: itemCell('previewThing', { side: 112, tappable: true, named: true }),
  }),
]);
