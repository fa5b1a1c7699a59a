/**
 * Compares ways to turn a range of UTF-8 bytes into a string, for short ASCII texts and a Chinese
 * one. The timed functions take the buffer, the start and the exclusive end, build the text from
 * character codes, and hand over to one shared `TextDecoder` for bytes they don't handle
 * themselves.
 */
let sink:any; const N=2e6;
function t(name:string, f:()=>unknown){ for(let i=0;i<5e5;i++) sink=f(); const s=performance.now(); for(let i=0;i<N;i++) sink=f(); console.log(name.padEnd(34), ((performance.now()-s)*1e6/N).toFixed(1),'ns'); }
const texts=new TextDecoder();
const C=String.fromCharCode;
/**
 * Or-ing eight bytes leaves bit 128 set if one of them isn't ASCII. What was read before `i` is
 * ASCII, so `i` is the start of a character and the decoder can take over there without repeating
 * the beginning.
 */
function eight(buf:Uint8Array,start:number,end:number){ let text = ''; let i = start;
  for (; i + 7 < end; i += 8) {
    const a=buf[i], b=buf[i+1], c=buf[i+2], d=buf[i+3], e=buf[i+4], f=buf[i+5], g=buf[i+6], h=buf[i+7];
    if ((a|b|c|d|e|f|g|h) & 128) return text + texts.decode(buf.subarray(i, end));
    text += String.fromCharCode(a,b,c,d,e,f,g,h);
  }
  for (; i < end; i++) { const a = buf[i]; if (a > 127) return text + texts.decode(buf.subarray(i, end)); text += String.fromCharCode(a); }
  return text; }
function four(buf:Uint8Array,start:number,end:number){ let text = ''; let i = start;
  for (; i + 3 < end; i += 4) {
    const a=buf[i], b=buf[i+1], c=buf[i+2], d=buf[i+3];
    if ((a|b|c|d) & 128) return text + texts.decode(buf.subarray(i, end));
    text += String.fromCharCode(a,b,c,d);
  }
  // One to three bytes are left after this check, and each count gets its own call.
  if (i===end) return text;
  const a=buf[i]; if (i+1===end) return text+String.fromCharCode(a);
  const b=buf[i+1]; if (i+2===end) return text+String.fromCharCode(a,b);
  return text+String.fromCharCode(a,b,buf[i+2]);
}
const units:number[]=[]; 
/**
 * `units` is reused between calls. Setting its length first cuts off the rest of a longer text,
 * which `apply` would otherwise append.
 */
function app(buf:Uint8Array,start:number,end:number){ const n=end-start; units.length=n; for(let i=0;i<n;i++){ const a=buf[start+i]; if(a>127) return texts.decode(buf.subarray(start,end)); units[i]=a;} return String.fromCharCode.apply(null,units); }
function spread(buf:Uint8Array,start:number,end:number){ const u=[]; for(let i=start;i<end;i++){ u.push(buf[i]);} return String.fromCharCode(...u); }
const U=new Uint16Array(64);
/**
 * Decodes ASCII and the three byte characters with lead bytes e1 to ec into `U`, then builds the
 * string four units at a time. Other lead bytes send the whole range to the decoder.
 */
function old(bytes:Uint8Array,start:number,end:number){
  let count = 0;
  for (let i = start; i < end; count++) {
    const a = bytes[i++];
    if (a < 128) U[count] = a;
    else if (a >= 0xe1 && a < 0xed && i + 1 < end && (bytes[i] & bytes[i + 1] & 0xc0) === 128) {
      // Joins 4, 6 and 6 bits: e7 83 88 gives 7000 | c0 | 8, which is 70c8, the character 烈.
      U[count] = ((a & 15) << 12) | ((bytes[i] & 63) << 6) | (bytes[i + 1] & 63);
      i += 2;
    } else return texts.decode(bytes.subarray(start, end));
  }
  let text = ''; let i = 0;
  for (; i + 3 < count; i += 4) text += String.fromCharCode(U[i], U[i + 1], U[i + 2], U[i + 3]);
  for (; i < count; i++) text += String.fromCharCode(U[i]);
  return text;
}
for (const txt of ['302012_177','hero 12','烈焰雄狮','abcdefghijklmnopqrstuvwxyz0123']){
// The padding puts the text inside a larger buffer: ten ASCII characters lie at 3 to 12 of 15
// bytes, with `e` at 13.
const b=new TextEncoder().encode('xxx'+txt+'yy'); const s=3,e=b.length-2;
console.log('--',txt);
t('td',()=>texts.decode(b.subarray(s,e)));
t('eight',()=>eight(b,s,e)); t('four',()=>four(b,s,e)); t('apply',()=>app(b,s,e)); t('old',()=>old(b,s,e));
}
