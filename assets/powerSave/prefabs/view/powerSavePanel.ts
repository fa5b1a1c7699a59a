import { cover } from '../../../kit';

export default cover('powerSavePanel');
