import { toolsButton } from '../../mainButton';

/** A button beside the battle, which can show the time left of its offer. */
export default toolsButton('mainButton2', { form: 'side', clock: true }, [33, 50]);
