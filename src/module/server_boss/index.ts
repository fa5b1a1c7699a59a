import './ServerBossModule';
