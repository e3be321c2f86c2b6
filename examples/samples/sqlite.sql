CREATE TRIGGER keep_totals AFTER INSERT ON order_lines
BEGIN
  INSERT INTO totals
  SELECT s.| FROM (SELECT order_id, sum(price) AS amount FROM order_lines GROUP BY order_id) s;
END;
