import { toolsButton } from '../../mainButton';

/** Beside the battle; it may tell how long its offer stays. */
export default toolsButton('mainButton2', { form: 'side', clock: true }, [33, 50]);
