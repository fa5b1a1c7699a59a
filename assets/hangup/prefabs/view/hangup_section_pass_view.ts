import { cover, group, model } from '../../../kit';

const TITLE = 'ui_tongguanla_1_01';

/** Celebrates a completed stage. */
export default cover('hangup_section_pass_view', [
  group('middle', { center: [0, 104] }, [model('model', `hangup/spine/${TITLE}/${TITLE}`)]),
]);
