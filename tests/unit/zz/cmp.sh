for v in "$@"; do sed "s#'./dec'#'./$v'#" run.ts > run_$v.ts; for i in 1 2 3; do npx tsx run_$v.ts | tr '\n' ' '; done; echo " $v"; done
