/**
 * The path under which code asks for the layout in this file. A window's is "prefabs/ui/" and its name, wherever
 * the file stands; other layouts stand in a folder named "prefabs", from which their path begins.
 */
export function layoutPath(file: string): string {
  const name = file.slice(file.lastIndexOf('/') + 1).replace('.layout.tsx', '')
  return (/prefabs\/.*\//.exec(file)?.[0] ?? 'prefabs/ui/') + name
}
