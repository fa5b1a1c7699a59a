import './LostAnswers';
import './ReconnectMgr';
