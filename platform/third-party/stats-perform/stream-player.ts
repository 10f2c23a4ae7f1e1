/**
 * Runs in the page: draws a match below its own script element, if the token is valid. Shows the response of the
 * provider's server unchanged. Sent to the browser as source text, so it must not use anything outside of this
 * function.
 */
export function streamPlayer(): void {
  const script = document.currentScript as HTMLScriptElement;
  const query = new URLSearchParams(
    ['uuid', 'outletkey', 'streamuuid', 'streamuser', 'oauthtoken'].map((name) => [
      name,
      script.getAttribute(`data-${name}`) ?? '',
    ]),
  );
  const isCroatian = script.getAttribute('data-lang') === 'hr';
  const canvas = Object.assign(document.createElement('canvas'), { width: 640, height: 360 });
  canvas.style.cssText = 'display: block; width: 100%; height: 100%; object-fit: contain; background: #000';
  canvas.role = 'img';
  script.after(canvas);
  const pen = canvas.getContext('2d')!;
  pen.textAlign = 'center';
  pen.font = '600 22px system-ui, sans-serif';

  function showText(text: string): void {
    canvas.ariaLabel = text;
    pen.clearRect(0, 0, 640, 360);
    pen.fillStyle = '#fff';
    pen.fillText(text, 320, 186, 600);
  }

  function play(title: string, time: number): void {
    if (!canvas.isConnected) return;
    pen.fillStyle = '#2d7d46';
    pen.fillRect(0, 0, 640, 360);
    pen.strokeStyle = '#ffffffb0';
    pen.lineWidth = 3;
    pen.strokeRect(20, 50, 600, 290);
    pen.strokeRect(20, 130, 70, 130);
    pen.strokeRect(550, 130, 70, 130);
    pen.beginPath();
    pen.moveTo(320, 50);
    pen.lineTo(320, 340);
    pen.stroke();
    pen.fillStyle = '#fff';
    pen.fillText(title, 320, 34, 600);
    pen.beginPath();
    pen.arc(320 + 250 * Math.sin(time / 1700), 195 + 110 * Math.sin(time / 1100), 7, 0, 7);
    pen.fill();
    requestAnimationFrame((next) => play(title, next));
  }

  showText(isCroatian ? 'Prijenos počinje…' : 'The stream begins…');
  fetch(`${new URL('picture.json', script.src)}?${query}`)
    .then(async (answer) => {
      if (!answer.ok) throw new Error(`The provider refuses: ${answer.status}`);
      const { title } = (await answer.json()) as { readonly title: string };
      canvas.ariaLabel = title;
      play(title, 0);
    })
    .catch(() => showText(isCroatian ? 'Nema prijenosa' : 'There is no stream'));
}
