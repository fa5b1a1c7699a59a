globalThis.navigator ??= { userAgent: 'node', platform: 'node', language: 'zh-CN' } as Navigator;
await import(process.argv[2]);
