/* The partner's script. The world behind it keeps the slots, and says what comes of each booking. */
(() => {
  // Read at once, because currentScript is set only while the script first runs. Resolved against
  // it, "slots" replaces "js" at the end of the path.
  const { src } = document.currentScript;
  // A network failure becomes undefined, which is why the callers write "answer?." and fall back
  // to an empty object.
  const ask = (what, body) =>
    fetch(new URL(what, src), { method: 'POST', body: JSON.stringify(body) }).catch(() => undefined);

  window.MedicosearchBookingWidget2 = class {
    constructor({ onBookingDone, onBookingError, ...params }) {
      this.element = document.querySelector(params.wrapper);
      this.params = params;
      this.onBookingDone = onBookingDone;
      this.onBookingError = onBookingError;
      // The listener sits on the wrapper, since showSlots replaces the form inside it and submit
      // events bubble up.
      this.element.addEventListener('submit', (event) => {
        event.preventDefault();
        this.book(new FormData(event.target).getAll('slot'));
      });
      this.showSlots();
    }

    async showSlots() {
      const answer = await ask('slots', this.params);
      if (answer?.ok) this.element.innerHTML = await answer.text();
      else this.onBookingError((await answer?.json()) ?? {});
    }

    async book(slots) {
      const button = this.element.querySelector('button');
      button.disabled = true;
      const answer = await ask('bookings', { ...this.params, slots });
      const result = (await answer?.json()) ?? {};
      if (answer?.ok) {
        await this.onBookingDone(result);
        this.element.querySelector('form').hidden = true;
        this.element.querySelector('[role=status]').hidden = false;
        return;
      }
      this.onBookingError(result);
      // Fresh slots replace the form, and with it the disabled button and any slot that is gone.
      await this.showSlots();
    }
  };
})();
