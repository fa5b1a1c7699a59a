import { toolsButton } from '../../mainButton';

/** A button on the shelf below the battle. */
export default toolsButton('mainButton', { form: 'shelf' }, [33, 38]);
